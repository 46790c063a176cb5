using Engine.Animation;

namespace Engine.Skeletons;

/// <summary>What a curve moves: <see cref="X"/> to <see cref="Angle"/> add to the bone's place at rest, scales multiply.</summary>
public enum BoneChannel { X, Y, Angle, ScaleX, ScaleY }

/// <summary>One value of one bone over time.</summary>
public sealed record BoneTrack(int Bone, BoneChannel Channel, Curve Curve);

/// <summary>Which attachment a slot shows from a time on; null for none. Before the first key it shows what it wears.</summary>
public sealed record SlotKey(int Slot, float At, string? Attachment);

/// <summary>A named motion of a skeleton, with what happens on its way.</summary>
public sealed class SkeletonAnimation
{
    readonly BoneTrack[] bones;
    readonly SlotKey[] slots;

    public SkeletonAnimation(string name, float length, IEnumerable<BoneTrack> bones, IEnumerable<SlotKey> slots, IEnumerable<(float At, string Name)> events)
    {
        Name = name;
        Length = length;
        this.bones = [.. bones];
        this.slots = [.. slots.OrderBy(key => key.At)];
        Events = [.. events.OrderBy(one => one.At)];
        EventTimes = [.. Events.Select(one => one.At)];
        foreach (BoneTrack track in this.bones) Moved |= 1UL << track.Bone;
    }

    public string Name { get; }
    public float Length { get; }

    /// <summary>Seconds in which it takes over from another animation; null for the skeleton's usual time.</summary>
    public float? Mix { get; init; }

    /// <summary>In the order of the time line.</summary>
    public IReadOnlyList<(float At, string Name)> Events { get; }

    internal float[] EventTimes { get; }

    /// <summary>One bit for each bone that it moves.</summary>
    internal ulong Moved { get; }

    internal void Apply(float time, SkeletonPose pose)
    {
        foreach (BoneTrack track in bones)
        {
            float value = track.Curve.At(time);
            ref BonePose bone = ref pose.Now[track.Bone];
            ref readonly BonePose rest = ref pose.Rest[track.Bone];
            switch (track.Channel)
            {
                case BoneChannel.X: bone.Position = bone.Position with { X = rest.Position.X + value }; break;
                case BoneChannel.Y: bone.Position = bone.Position with { Y = rest.Position.Y + value }; break;
                case BoneChannel.Angle: bone.Angle = rest.Angle + value; break;
                case BoneChannel.ScaleX: bone.Scale = bone.Scale with { X = rest.Scale.X * value }; break;
                case BoneChannel.ScaleY: bone.Scale = bone.Scale with { Y = rest.Scale.Y * value }; break;
            }
        }
        foreach (SlotKey key in slots)
            if (key.At <= time) pose.Show(key.Slot, key.Attachment);
    }
}
