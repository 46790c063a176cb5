using Engine.Drawing;

namespace Engine.Animation;

/// <summary>One state of an animator: what its parts do over time, and what is called on the way.</summary>
public sealed class AnimationClip : EngineObject
{
    public required float Length { get; init; }
    public bool Loops { get; init; }
    public required IReadOnlyList<ClipPart> Parts { get; init; }

    /// <summary>In the order of the time line.</summary>
    public required IReadOnlyList<ClipEvent> Events { get; init; }

    internal ClipPart? Find(string part)
    {
        for (int i = 0; i < Parts.Count; i++)
            if (Parts[i].Name == part) return Parts[i];
        return null;
    }

    internal float[] EventTimes => field ??= [.. Events.Select(one => one.At)];
}

/// <summary>Calls a method by name on every component of the animator's object that has it, with the text as its argument.</summary>
public sealed record ClipEvent(float At, string Method, string Text);

/// <summary>What a clip can change of an object.</summary>
[Flags]
public enum ClipTraits { None = 0, Position = 1, Scale = 2, Angle = 4, Alpha = 8, Color = 16, Active = 32, Picture = 64 }

/// <summary>
/// What one object does. Position and angle add to what the object's template says, scale and alpha multiply it; the rest
/// takes its place.
/// </summary>
public sealed class ClipPart(string name)
{
    /// <summary>The object's name, or a path of names, below the animator; empty for the animator's own object.</summary>
    public string Name { get; } = name;

    public Curve? X { get; init; }
    public Curve? Y { get; init; }
    public Curve? ScaleX { get; init; }
    public Curve? ScaleY { get; init; }
    public Curve? Angle { get; init; }
    public Curve? Alpha { get; init; }
    public Curve? Red { get; init; }
    public Curve? Green { get; init; }
    public Curve? Blue { get; init; }
    public IReadOnlyList<(float At, bool Value)> Active { get; init; } = [];
    public IReadOnlyList<(float At, Sprite Value)> Pictures { get; init; } = [];

    public ClipTraits Traits =>
        (X != null ? ClipTraits.Position : 0) | (ScaleX != null ? ClipTraits.Scale : 0) | (Angle != null ? ClipTraits.Angle : 0)
        | (Alpha != null ? ClipTraits.Alpha : 0) | (Red != null ? ClipTraits.Color : 0)
        | (Active.Count > 0 ? ClipTraits.Active : 0) | (Pictures.Count > 0 ? ClipTraits.Picture : 0);
}
