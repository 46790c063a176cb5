using Engine.Skeletons;

namespace FrameWork;

/// <summary>Moves single bones by their names, and finds places on a skeleton.</summary>
public static class SkeletonExt
{
    /// <summary>Turns a bone, in degrees, at once.</summary>
    public static void UpdateBoneRotation(SkeletonRenderer skeletonAnim, string boneName, float rotation)
    {
        if (skeletonAnim.Pose is not { } pose || pose.Data.FindBone(boneName) is not (>= 0 and var bone)) return;
        pose.SetAngle(bone, rotation);
        skeletonAnim.Refresh();
    }

    /// <summary>Moves a bone, usually the one that an aim follows, at once.</summary>
    public static void UpdateIKPosition(SkeletonRenderer skeletonAnim, string ikName, Vector2 localPos)
    {
        if (skeletonAnim.Pose is not { } pose || pose.Data.FindBone(ikName) is not (>= 0 and var bone)) return;
        pose.SetPosition(bone, localPos);
        skeletonAnim.Refresh();
    }
}
