using System.Numerics;

namespace Engine.Physics;

/// <summary>Moves the bodies, and keeps the dynamic ones out of what is solid.</summary>
static class Bodies
{
    public static readonly Vector2 Gravity = new(0, -9.81f);

    const float Friction = 0.4f;

    /// <summary>The longest way that a body goes at once. Longer ones are gone in pieces, so that no one leaps through a door.</summary>
    const float Stride = 0.25f;
    const int MostStrides = 20;

    /// <summary>The distance that rounding leaves: a body so deep in a wall is clear of it, one so far from its place is there.</summary>
    const float Clear = 0.00001f;
    const int MostPushes = 8;

    static readonly List<Body> AtWork = [];
    static readonly List<(Collider Own, Collider Solid)> Near = [];

    public static void Add(Body body) => AtWork.Add(body);
    public static void Remove(Body body) => AtWork.Remove(body);
    public static void Reset() => AtWork.Clear();

    /// <summary>A physics step: all bodies move.</summary>
    public static void Step()
    {
        FindColliders();
        foreach (Body body in AtWork)
        {
            if (!body.IsStarted) continue;
            if (body.Type == BodyType.Dynamic) Move(body);
            else if (body.Type == BodyType.Kinematic) Place(body, body.Velocity * Time.Step);
        }
    }

    /// <summary>
    /// Bodies that were put somewhere since the last time are pushed clear before anyone sees them. Left to the next step they would
    /// tremble at every wall they walk against, since steps and frames don't keep the same time.
    /// </summary>
    public static void Settle()
    {
        FindColliders();
        foreach (Body body in AtWork) Settle(body);
    }

    /// <summary>Pushes one body clear that was put somewhere. Its colliders are those of the last step.</summary>
    public static void Settle(Body body)
    {
        if (!body.IsStarted || body.Type != BodyType.Dynamic || body.ClearAt == body.Owner.MoveCount) return;
        FindSolids(body, Vector2.Zero);
        Place(body, PushClear(body, Vector2.Zero));
    }

    static void FindColliders()
    {
        foreach (Body body in AtWork) body.Colliders.Clear();
        foreach (Collider collider in ColliderTable.All) collider.Body?.Colliders.Add(collider);
    }

    static void Move(Body body)
    {
        body.Velocity = (body.Velocity + (Gravity * body.GravityScale + body.Force) * Time.Step) / (1 + body.Damping * Time.Step);
        body.Force = Vector2.Zero;
        Vector2 way = body.Velocity * Time.Step;
        FindSolids(body, way);
        int strides = Near.Count == 0 ? 1 : (int)Math.Clamp(MathF.Ceiling(way.Length() / Stride), 1, MostStrides);
        Vector2 moved = Vector2.Zero;
        for (int i = 0; i < strides; i++) moved = PushClear(body, moved + body.Velocity * (Time.Step / strides));
        Place(body, moved);
    }

    static void Place(Body body, Vector2 moved)
    {
        if (moved.LengthSquared() > Clear * Clear) body.Owner.Position += moved;
        // The count of moves only rises again after somebody has looked at the place.
        _ = body.Owner.ToWorld;
        body.ClearAt = body.Owner.MoveCount;
    }

    /// <summary>Notes every pair of one of the body's colliders and a solid one that it may run into on its way.</summary>
    static void FindSolids(Body body, Vector2 way)
    {
        Near.Clear();
        foreach (Collider own in body.Colliders)
        {
            if (own.IsTrigger) continue;
            foreach (Collider other in ColliderTable.Find(own.Bounds.Swept(way)))
                if (!other.IsTrigger && Stops(other, own, body)) Near.Add((own, other));
        }
    }

    static bool Stops(Collider other, Collider own, Body body)
    {
        int layer = 1 << other.Owner.Layer, ownLayer = 1 << own.Owner.Layer;
        if (((own.ExcludedLayers | body.ExcludedLayers) & layer) != 0 || (other.ExcludedLayers & ownLayer) != 0) return false;
        return other.Body is not { } carrier || carrier.Type != BodyType.Dynamic && carrier != body && (carrier.ExcludedLayers & ownLayer) == 0;
    }

    /// <summary>
    /// Pushes a body, moved so far already, out of all that is solid: out of the deepest first, the shortest way. That takes feet off the
    /// floor before the next piece of floor could be mistaken for a wall.
    /// </summary>
    static Vector2 PushClear(Body body, Vector2 moved)
    {
        for (int i = 0; i < MostPushes; i++)
        {
            float deepest = Clear;
            Vector2 surface = Vector2.Zero;
            foreach ((Collider own, Collider solid) in Near)
            {
                if (own.Outline.IsEmpty || solid.Outline.IsEmpty) continue;
                float depth = -Gap.Between(own.Outline.Shape, moved, solid.Outline.Shape, 0, out Vector2 way);
                if (depth > deepest) (deepest, surface) = (depth, way);
            }
            if (surface == Vector2.Zero) break;
            moved += surface * deepest;
            body.Velocity = Bump(body.Velocity, surface);
        }
        return moved;
    }

    /// <summary>What is left of a velocity after the bump: nothing into the surface, and less along it.</summary>
    static Vector2 Bump(Vector2 velocity, Vector2 surface)
    {
        float into = -Vector2.Dot(velocity, surface);
        if (into <= 0) return velocity;
        Vector2 along = velocity + surface * into;
        float speed = along.Length();
        return speed <= Friction * into ? Vector2.Zero : along * (1 - Friction * into / speed);
    }
}
