using Engine.Drawing;
using Engine.UI;

namespace Engine;

public sealed partial class SceneObject
{
    readonly List<Component> components = [];

    public IReadOnlyList<Component> Components => components;

    /// <summary>Chains of the components that drawing asks, so that its walk through the tree looks at nothing else.</summary>
    internal Component? FirstRenderer { get; private set; }
    internal Component? FirstDrawScope { get; private set; }

    public T Add<T>() where T : Component => (T)Add(ComponentKind.Of(typeof(T)));

    public Component Add(Type type) => Add(ComponentKind.Of(type));

    /// <summary>The first component of a class, a class derived from it, or an interface; null when there is none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
            if (component is T found && !component.IsDoomed) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component => Get<T>() ?? Add<T>();

    /// <summary>The component on this object or on the nearest one above that has it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (SceneObject? thing = this; thing != null; thing = thing.Parent)
            if (thing.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of a kind in this object's tree.</summary>
    public T? GetBelow<T>(bool alsoInactive = false) where T : class
    {
        if (!IsActive && !alsoInactive) return null;
        if (Get<T>() is { } own) return own;
        foreach (SceneObject child in children)
            if (child.GetBelow<T>(alsoInactive) is { } found) return found;
        return null;
    }

    /// <summary>Adds all components of a kind in this object's tree to a list, this object's first.</summary>
    public void GetAllBelow<T>(List<T> into, bool alsoInactive = false) where T : class
    {
        if (!IsActive && !alsoInactive) return;
        foreach (Component component in components)
            if (component is T found && !component.IsDoomed) into.Add(found);
        foreach (SceneObject child in children) child.GetAllBelow(into, alsoInactive);
    }

    internal Component Add(ComponentKind kind)
    {
        Component component = AddAsleep(kind);
        component.Call(Hook.Loaded);
        if (IsActive)
        {
            Life.Create(component);
            Life.Enable(component);
        }
        return component;
    }

    /// <summary>Adds a component without running any hook: templates and copies fill it first.</summary>
    internal Component AddAsleep(ComponentKind kind)
    {
        Component component = kind.Create();
        component.Owner = this;
        components.Add(component);
        if (component is UIRect rect) Rect = rect;
        else if (component is Renderer) FirstRenderer = Chained(FirstRenderer, component);
        else if (component is IDrawScope) FirstDrawScope = Chained(FirstDrawScope, component);
        return component;
    }

    internal void Forget(Component component)
    {
        components.Remove(component);
        if (component is Renderer) FirstRenderer = Unchained(FirstRenderer, component);
        else if (component is IDrawScope) FirstDrawScope = Unchained(FirstDrawScope, component);
    }

    static Component Chained(Component? first, Component added)
    {
        if (first == null) return added;
        Component last = first;
        while (last.NextDrawn != null) last = last.NextDrawn;
        last.NextDrawn = added;
        return first;
    }

    static Component? Unchained(Component? first, Component removed)
    {
        if (first == removed) return removed.NextDrawn;
        for (Component? before = first; before != null; before = before.NextDrawn)
            if (before.NextDrawn == removed) before.NextDrawn = removed.NextDrawn;
        return first;
    }
}
