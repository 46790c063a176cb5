using System.Numerics;
using Engine.Templates;

namespace Engine.Skeletons;

/// <summary>Keeps its object on a part of a skeleton: place, turn and side.</summary>
public abstract class SkeletonFollower : Component
{
    /// <summary>The skeleton; the nearest one above when none is set.</summary>
    [Field] public SkeletonRenderer? Skeleton { get; set; }

    /// <summary>The skeleton that it keeps to now.</summary>
    internal SkeletonRenderer? Followed { get; private set; }

    /// <summary>Finds the part: a bone and a place in its space. False leaves the object where it is.</summary>
    protected abstract bool TryFind(SkeletonPose pose, out int bone, out Vector2 at, out float angle);

    protected override void OnEnabled()
    {
        Followed = Skeleton ?? Owner.GetAbove<SkeletonRenderer>();
        Followed?.Add(this);
    }

    protected override void OnDisabled()
    {
        Followed?.Remove(this);
        Followed = null;
    }

    internal void Follow(SkeletonPose pose, in Matrix3x2 toOwner, SceneObject skeleton)
    {
        if (!TryFind(pose, out int bone, out Vector2 at, out float angle)) return;
        Matrix3x2 place = pose[bone] * toOwner;
        Vector2 position = Vector2.Transform(at, place), side = Vector2.TransformNormal(Vector2.UnitX, place);
        bool isMirrored = place.GetDeterminant() < 0;
        float turn = MathF.Atan2(side.Y, side.X) * (180 / MathF.PI);
        Owner.LocalScale = new(isMirrored ? -1 : 1, 1);
        // A mirrored object looks to the other side, and counts its angles from there the other way round.
        turn = isMirrored ? turn + 180 - angle : turn + angle;
        if (Owner.Parent == skeleton)
        {
            Owner.LocalPosition = position;
            Owner.LocalAngle = turn;
        }
        else
        {
            Owner.Position = skeleton.FromLocal(position);
            Owner.Angle = skeleton.Angle + turn;
        }
    }
}

/// <summary>Stays on a bone: the mount of a weapon.</summary>
public sealed class BoneFollower : SkeletonFollower
{
    [Field] public string Bone { get; set; } = "";

    protected override bool TryFind(SkeletonPose pose, out int bone, out Vector2 at, out float angle)
    {
        at = default;
        angle = 0;
        return (bone = pose.Data.FindBone(Bone)) >= 0;
    }
}

/// <summary>Stays on a point of a slot: a muzzle, a hand.</summary>
public sealed class PointFollower : SkeletonFollower
{
    [Field] public string Slot { get; set; } = "";
    [Field] public string Point { get; set; } = "";

    protected override bool TryFind(SkeletonPose pose, out int bone, out Vector2 at, out float angle)
    {
        int slot = pose.Data.FindSlot(Slot);
        PointAttachment? point = slot < 0 ? null : pose.Data.DefaultSkin?.Find(slot, Point) as PointAttachment;
        bone = slot < 0 ? -1 : pose.Data.Slots[slot].Bone;
        at = point?.Position ?? default;
        angle = point?.Angle ?? 0;
        return point != null;
    }
}
