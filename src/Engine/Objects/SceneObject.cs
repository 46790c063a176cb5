using System.Numerics;
using Engine.UI;

namespace Engine;

/// <summary>
/// A thing in a scene: a name, a place, children, and the components that make it do something.
/// An object is <see cref="IsActive"/> when it and all above it are switched on.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    readonly List<SceneObject> children = [];
    bool isOn = true;
    Scene? scene;

    /// <summary>A new object at the top of the active scene, or under a parent.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this()
    {
        Name = name;
        if (parent != null) Attach(parent);
        else Scenes.Active.Add(this);
    }

    SceneObject() { }

    /// <summary>An object outside any scene: it sleeps, whatever its switch says. Templates are made of these.</summary>
    internal static SceneObject Loose(string name) => new() { Name = name };

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>The scene that the object's root stands in; null while it is part of a template.</summary>
    public Scene? Scene => scene ?? Parent?.Scene;

    public string Tag { get; set; } = "";

    /// <summary>The number of the object's layer, see <see cref="Layers"/>. Children keep their own.</summary>
    public int Layer { get; set; }

    /// <summary>The object's own switch.</summary>
    public bool IsOn => isOn;

    /// <summary>Switched on, like everything above it, and part of a scene.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>The object's rectangle when it belongs to a user interface.</summary>
    public UIRect? Rect { get; internal set; }

    /// <summary>What moves the object, when something does.</summary>
    internal Physics.Body? Body { get; set; }

    public void SetActive(bool on)
    {
        if (isOn == on) return;
        isOn = on;
        RefreshActive();
    }

    /// <summary>Off and on again: whatever moves by itself begins anew.</summary>
    public void Restart()
    {
        SetActive(false);
        SetActive(true);
    }

    /// <summary>Moves the object under another parent (null: to the top of its scene), as its last child.</summary>
    /// <param name="parent">The new parent.</param>
    /// <param name="keepPlace">True keeps the place in the world, false the values in the parent's space.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = true)
    {
        if (parent == Parent && parent != null) return;
        if (parent != null && (parent == this || parent.IsBelow(this)))
        {
            Log.Error($"{this} can't be put under {parent}, which stands below it.");
            return;
        }
        Placement world = keepPlace ? WorldPlacement : default;
        Scene? top = Scene;
        Detach();
        if (parent != null) Attach(parent);
        else (top ?? Scenes.Active).Add(this);
        if (keepPlace) WorldPlacement = world;
    }

    /// <summary>Keeps the root object when another scene replaces this one.</summary>
    public void Persist() => MoveTo(Scenes.Persistent);

    public void MoveTo(Scene target)
    {
        if (Parent != null) SetParent(null);
        if (scene == target) return;
        Detach();
        target.Add(this);
    }

    public int SiblingIndex
    {
        get => Parent == null ? scene?.Roots.IndexOf(this) ?? 0 : Parent.children.IndexOf(this);
        set
        {
            List<SceneObject>? row = Parent?.children ?? scene?.Roots;
            if (row == null || !row.Remove(this)) return;
            row.Insert(Math.Clamp(value, 0, row.Count), this);
            Parent?.Rect?.ChildrenChanged();
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public bool IsBelow(SceneObject other)
    {
        for (SceneObject? above = Parent; above != null; above = above.Parent)
            if (above == other) return true;
        return false;
    }

    /// <summary>A child by its path of names, as in "root/open"; null when there is none.</summary>
    public SceneObject? Find(string path)
    {
        SceneObject? found = this;
        foreach (Range part in path.AsSpan().Split('/'))
        {
            found = found.ChildNamed(path.AsSpan(part));
            if (found == null) return null;
        }
        return found;
    }

    /// <summary>The first object of a name in the tree below, inactive ones included, in tree order.</summary>
    public SceneObject? FindBelow(string name)
    {
        foreach (SceneObject child in children)
        {
            if (child.Name == name) return child;
            if (child.FindBelow(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>
    /// Destroys the object and all below it at the end of the frame. Until then everything works on, but it has already left
    /// its parent's list of children.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        if (Parent != null && Parent.children.Remove(this)) Parent.Rect?.ChildrenChanged();
        Life.Doom(this);
    }

    internal void Attach(SceneObject parent)
    {
        Vector2 anchored = Rect?.AnchoredPosition ?? default;
        AttachLoose(parent);
        if (Rect != null)
        {
            Rect.Fit();
            Rect.AnchoredPosition = anchored;
        }
        Moved();
        parent.Rect?.ChildrenChanged();
        RefreshActive();
    }

    /// <summary>Puts the object under its parent and nothing more: trees that still sleep are built with it.</summary>
    internal void AttachLoose(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
    }

    internal void Detach()
    {
        if (Parent != null)
        {
            SceneObject parent = Parent;
            Vector2 place = Rect?.AnchoredPosition ?? localPosition;
            parent.children.Remove(this);
            Parent = null;
            localPosition = place;
            Moved();
            parent.Rect?.ChildrenChanged();
        }
        scene?.Roots.Remove(this);
        scene = null;
    }

    internal void CopyPlainFrom(SceneObject other)
    {
        Tag = other.Tag;
        Layer = other.Layer;
        isOn = other.isOn;
        CopyPlaceFrom(other);
    }

    internal void Enter(Scene into)
    {
        scene = into;
        RefreshActive();
    }

    /// <summary>Switches the flags on without running a hook: the scene runs them for all its objects together.</summary>
    internal void WakeUp()
    {
        if (isOn) SetActiveBelow(true);
    }

    SceneObject? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (SceneObject child in children)
            if (name.SequenceEqual(child.Name)) return child;
        return null;
    }

    void RefreshActive()
    {
        bool active = isOn && (Parent?.IsActive ?? scene is { IsAwake: true });
        if (active == IsActive) return;
        SetActiveBelow(active);
        if (active) Life.Activate(this);
        else Life.Deactivate(this);
        Parent?.Rect?.ChildrenChanged();
    }

    void SetActiveBelow(bool active)
    {
        IsActive = active;
        foreach (SceneObject child in children)
            if (child.isOn) child.SetActiveBelow(active);
    }
}
