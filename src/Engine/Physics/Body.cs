using System.Numerics;

namespace Engine.Physics;

public enum BodyType
{
    /// <summary>Falls, is pushed by forces, and can't stay inside solid colliders, however it got there.</summary>
    Dynamic,
    /// <summary>Moves by its velocity alone, through everything.</summary>
    Kinematic,
    /// <summary>Stays where it is put.</summary>
    Static,
}

/// <summary>
/// Makes an object move by itself, with all colliders on it and below. Dynamic bodies are stopped by what is solid and not dynamic;
/// they never stop each other.
/// </summary>
public sealed class Body : Component
{
    public BodyType Type;

    /// <summary>How much of gravity pulls at a dynamic body.</summary>
    public float GravityScale = 1;

    /// <summary>The share of its speed that a dynamic body loses in a second, roughly.</summary>
    public float Damping;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>All forces since the last physics step, which uses them up. A force of 1 for a second adds a velocity of 1.</summary>
    public Vector2 Force { get; set; }

    /// <summary>Like <see cref="Collider.ExcludedLayers"/>, for all colliders of the body.</summary>
    public int ExcludedLayers { get; set; }

    /// <summary>The colliders that belong to the body, as of the running step.</summary>
    internal List<Collider> Colliders { get; } = [];

    /// <summary>The object's <see cref="SceneObject.MoveCount"/> when the body was last clear of everything solid.</summary>
    internal int ClearAt { get; set; }

    /// <summary>
    /// Pushes the body out of what is solid at once. That happens after each frame anyway: it is for whoever goes a long way in one, or he would
    /// leap through a door.
    /// </summary>
    public void Settle() => Bodies.Settle(this);

    protected override void OnEnabled()
    {
        Owner.Body = this;
        Bodies.Add(this);
    }

    protected override void OnDisabled()
    {
        if (Owner.Body == this) Owner.Body = null;
        Bodies.Remove(this);
    }
}
