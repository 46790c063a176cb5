using System.Numerics;

namespace Engine;

public sealed partial class SceneObject
{
    const float ToRadians = MathF.PI / 180;

    Vector2 localPosition;
    Vector2 localScale = Vector2.One;
    float localAngle;
    Matrix3x2 toWorld = Matrix3x2.Identity;
    bool isStale;

    /// <summary>Rises whenever the object's place in the world may have changed: what others derive from it is then stale.</summary>
    public int MoveCount { get; private set; }

    /// <summary>Raised with every rise of <see cref="MoveCount"/>: once, until somebody has looked at the new place.</summary>
    internal event Action? Displaced;

    public Vector2 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value) return;
            localPosition = value;
            Moved();
        }
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float LocalAngle
    {
        get => localAngle;
        set
        {
            if (localAngle == value) return;
            localAngle = value;
            Moved();
        }
    }

    public Vector2 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            Moved();
        }
    }

    /// <summary>The position in the world.</summary>
    public Vector2 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    /// <summary>The turn in the world: the sum of all turns above, scales left aside.</summary>
    public float Angle
    {
        get => Parent == null ? localAngle : Parent.Angle + localAngle;
        set => LocalAngle = Parent == null ? value : value - Parent.Angle;
    }

    /// <summary>The product of all scales above, turns left aside.</summary>
    public Vector2 WorldScale => Parent == null ? localScale : Parent.WorldScale * localScale;

    public Placement WorldPlacement
    {
        get => new(Position, Angle, WorldScale);
        private set
        {
            Position = value.Position;
            Angle = value.Angle;
            Vector2 above = Parent?.WorldScale ?? Vector2.One;
            LocalScale = new(above.X == 0 ? 0 : value.Scale.X / above.X, above.Y == 0 ? 0 : value.Scale.Y / above.Y);
        }
    }

    /// <summary>From this object's space to the world.</summary>
    public ref readonly Matrix3x2 ToWorld
    {
        get
        {
            if (isStale) Refresh();
            return ref toWorld;
        }
    }

    /// <summary>A point of this object's space in the world.</summary>
    public Vector2 FromLocal(Vector2 point) => Vector2.Transform(point, ToWorld);

    /// <summary>A point of the world in this object's space; the origin when a scale of 0 leaves no way back.</summary>
    public Vector2 ToLocal(Vector2 point) => Matrix3x2.Invert(ToWorld, out Matrix3x2 back) ? Vector2.Transform(point, back) : Vector2.Zero;

    /// <summary>Position, turn and scale of the parent's origin.</summary>
    public void ResetPlace()
    {
        LocalPosition = Vector2.Zero;
        LocalAngle = 0;
        LocalScale = Vector2.One;
    }

    void CopyPlaceFrom(SceneObject other)
    {
        localPosition = other.localPosition;
        localAngle = other.localAngle;
        localScale = other.localScale;
        isStale = true;
    }

    void Refresh()
    {
        Matrix3x2 own;
        if (localAngle == 0)
        {
            own = new(localScale.X, 0, 0, localScale.Y, localPosition.X, localPosition.Y);
        }
        else
        {
            (float sin, float cos) = MathF.SinCos(localAngle * ToRadians);
            own = new(localScale.X * cos, localScale.X * sin, -localScale.Y * sin, localScale.Y * cos, localPosition.X, localPosition.Y);
        }
        toWorld = Parent == null ? own : own * Parent.ToWorld;
        isStale = false;
    }

    /// <summary>A stale object has only stale ones below it, so the walk ends early.</summary>
    void Moved()
    {
        if (isStale) return;
        isStale = true;
        MoveCount++;
        Displaced?.Invoke();
        foreach (SceneObject child in children) child.Moved();
    }
}
