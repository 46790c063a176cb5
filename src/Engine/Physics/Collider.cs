using System.Numerics;
using Engine.Templates;

namespace Engine.Physics;

/// <summary>
/// A shape on an object. It follows the object wherever it goes, turned, mirrored and stretched; a scale of 0 leaves nothing to touch.
/// Solid colliders stop bodies, triggers only report who comes and goes (<see cref="ITriggerEnter"/>); <see cref="Space"/> finds both.
/// </summary>
public abstract class Collider : Component
{
    static int made;

    readonly Outline outline = new();
    Vector2 offset;
    bool isStale = true;

    /// <summary>The middle of the shape in the object's own space.</summary>
    [Field] public Vector2 Offset { get => offset; set => Change(ref offset, value); }

    [Field] public bool IsTrigger { get; set; }

    /// <summary>The layers whose solid colliders don't stop this one. Triggers and queries take no notice.</summary>
    public int ExcludedLayers { get; set; }

    /// <summary>The body that carries this collider: the one on its object, or else on the nearest object above.</summary>
    public Body? Body
    {
        get
        {
            for (SceneObject? thing = Owner; thing != null; thing = thing.Parent)
                if (thing.Body != null) return thing.Body;
            return null;
        }
    }

    /// <summary>The upright rectangle around the shape.</summary>
    public Bounds Bounds => Outline.IsEmpty ? new(Owner.Position, Owner.Position) : Outline.Bounds;

    /// <summary>Rises with every collider that comes to life. Results and reports come in this order.</summary>
    internal int Number { get; private set; }

    /// <summary>Where the collider stands in the <see cref="ColliderTable"/>; -1 while it isn't at work.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>On the table's list of colliders that have changed.</summary>
    internal bool IsNoted { get; set; }

    internal Outline Outline
    {
        get
        {
            if (!isStale) return outline;
            isStale = false;
            ref readonly Matrix3x2 toWorld = ref Owner.ToWorld;
            outline.Clear();
            if (toWorld.GetDeterminant() != 0) Trace(toWorld, outline);
            return outline;
        }
    }

    /// <summary>Draws the shape as it lies in the world.</summary>
    private protected abstract void Trace(in Matrix3x2 toWorld, Outline into);

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Reshape();
    }

    private protected void Reshape()
    {
        isStale = true;
        if (Slot >= 0) ColliderTable.Note(this);
    }

    protected override void OnLoaded() => Owner.Displaced += Reshape;

    protected override void OnCreated() => Number = ++made;

    protected override void OnEnabled() => ColliderTable.Add(this);

    protected override void OnDisabled()
    {
        ColliderTable.Remove(this);
        Touches.End(this);
    }

    protected override void OnDestroyed() => Owner.Displaced -= Reshape;
}
