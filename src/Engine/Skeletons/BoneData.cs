using System.Numerics;

namespace Engine.Skeletons;

/// <summary>A bone as the rig has it. Parents stand before their children.</summary>
public sealed record BoneData(string Name, int Parent, BonePose Setup)
{
    /// <summary>For a bone that trails behind: where it ends, in its own space, and how many seconds that end comes late.</summary>
    public Vector2 Tip { get; init; }
    public float Late { get; init; }

    /// <summary>How much of the aim's turn the bone takes part in: all for the bone that aims, little for a head that looks along.</summary>
    public float AimShare { get; init; }
}

/// <summary>What a bone carries, if anything. Slots are drawn in their order.</summary>
public sealed record SlotData(string Name, int Bone);

/// <summary>
/// A leg that stands where its foot is: the two bones bend so that the ankle is closed, whatever the body does. Feet stand
/// before legs in the list of bones; at rest a leg hangs straight down.
/// </summary>
public sealed record LegData(int Upper, int Lower, int Foot, float UpperLength, float LowerLength);

/// <summary>
/// Turns a bone, with all it carries, by what code says: by the angle of the bone <see cref="Dir"/>, and towards the bone
/// <see cref="Target"/>. The way the parent leans doesn't count, so what is aimed stays aimed.
/// </summary>
/// <param name="Up">How far the bone moves for an aim straight up, and in part for one less steep: past a head that is in the way.</param>
public sealed record AimData(int Bone, int Dir, int Target, Vector2 Up);
