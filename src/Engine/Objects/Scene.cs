namespace Engine;

/// <summary>Root objects that come and go together.</summary>
public sealed class Scene
{
    internal Scene(string name, bool isAwake)
    {
        Name = name;
        IsAwake = isAwake;
    }

    public string Name { get; }

    /// <summary>False while a scene is being built: its objects sleep until all of them are there.</summary>
    public bool IsAwake { get; private set; }

    public bool IsLoaded { get; internal set; } = true;

    public List<SceneObject> Roots { get; } = [];

    internal void Add(SceneObject root)
    {
        Roots.Add(root);
        root.Enter(this);
    }

    /// <summary>Created hooks of all objects, then all enabled hooks.</summary>
    internal void WakeUp()
    {
        IsAwake = true;
        foreach (SceneObject root in Roots) root.WakeUp();
        Life.Activate(Roots);
    }

    internal void DestroyNow()
    {
        IsLoaded = false;
        while (Roots.Count > 0) Life.DestroyNow(Roots[^1]);
    }
}
