using System.Numerics;

namespace Engine.Physics;

/// <summary>Where a ray first meets a collider. A ray that starts inside one, or on its rim, meets it there, at distance 0.</summary>
public readonly record struct RayHit(Collider Collider, Vector2 Point, float Distance);
