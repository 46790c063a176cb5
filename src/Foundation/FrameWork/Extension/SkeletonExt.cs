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

    /// <summary>Where a point attachment is in the world, and the way it points.</summary>
    public static bool GetPointAttachmentPos2Dir(SkeletonRenderer skeletonAnim, string slotName, string pointName, out Vector2 pos, out Vector2 dir)
    {
        if (skeletonAnim.TryFindPoint(slotName, pointName, out pos, out dir)) return true;
        DLog.LogFormat("PointAttachment Not Find. SlotName = {0},PointAttachmentName =  {1}", slotName, pointName);
        return false;
    }
}
