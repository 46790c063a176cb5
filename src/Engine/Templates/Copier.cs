namespace Engine.Templates;

/// <summary>
/// Copies trees of objects, sleeping templates and living objects alike. References inside the tree lead to the copies,
/// all others stay as they are.
/// </summary>
public static class Copier
{
    static readonly Stack<List<(Component From, Component To)>> SpareLists = new();

    public static SceneObject Copy(SceneObject source, SceneObject? parent)
    {
        SceneObject copy = CopyLoose(source);
        if (parent != null) copy.Attach(parent);
        else Scenes.Active.Add(copy);
        return copy;
    }

    /// <summary>A copy that sleeps outside any scene.</summary>
    internal static SceneObject CopyLoose(SceneObject source)
    {
        List<(Component, Component)> pairs = TakeList();
        SceneObject copy = CopyTree(source, null, pairs);
        CopyValues(pairs);
        ForgetCopies(source);
        return copy;
    }

    internal static void CopyInto(List<SceneObject> roots, Scene scene)
    {
        List<(Component, Component)> pairs = TakeList();
        List<SceneObject> copies = [];
        foreach (SceneObject root in roots) copies.Add(CopyTree(root, null, pairs));
        CopyValues(pairs);
        roots.ForEach(ForgetCopies);
        copies.ForEach(scene.Add);
    }

    /// <summary>The copy of a thing from the tree that is being copied; anything else stays itself.</summary>
    internal static T? Follow<T>(T? thing) where T : EngineObject => thing is { Copy: { } copy } ? (T)copy : thing;

    static List<(Component From, Component To)> TakeList() => SpareLists.Count > 0 ? SpareLists.Pop() : [];

    static SceneObject CopyTree(SceneObject source, SceneObject? parent, List<(Component, Component)> pairs)
    {
        SceneObject copy = SceneObject.Loose(source.Name);
        source.Copy = copy;
        copy.CopyPlainFrom(source);
        // Counted loops: a foreach over these lists would leave garbage for every object.
        for (int i = 0; i < source.Components.Count; i++)
        {
            Component from = source.Components[i];
            if (from.IsDoomed) continue;
            Component to = copy.AddAsleep(from.Kind);
            from.Copy = to;
            to.Enabled = from.Enabled;
            if (from is UI.UIRect rect) ((UI.UIRect)to).CopyFrom(rect);
            pairs.Add((from, to));
        }
        if (parent != null) copy.AttachLoose(parent);
        for (int i = 0; i < source.Children.Count; i++) CopyTree(source.Children[i], copy, pairs);
        return copy;
    }

    static void CopyValues(List<(Component From, Component To)> pairs)
    {
        foreach ((Component from, Component to) in pairs) from.Kind.CopyValues(from, to);
        foreach ((_, Component to) in pairs) to.Call(Hook.Loaded);
        pairs.Clear();
        SpareLists.Push(pairs);
    }

    static void ForgetCopies(SceneObject source)
    {
        source.Copy = null;
        for (int i = 0; i < source.Components.Count; i++) source.Components[i].Copy = null;
        for (int i = 0; i < source.Children.Count; i++) ForgetCopies(source.Children[i]);
    }
}
