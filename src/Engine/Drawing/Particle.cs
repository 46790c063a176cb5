using System.Numerics;

namespace Engine.Drawing;

/// <summary>One of a system's particles. Its age runs from 0 to 1.</summary>
struct Particle
{
    public Vector2 Position, Velocity;
    public float Age, AgePerSecond, Size;

    // In radians, and radians a second.
    public float Angle, Spin;
}
