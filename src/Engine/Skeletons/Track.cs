using System.Numerics;

namespace Engine.Skeletons;

/// <summary>
/// One layer of a skeleton's motion: the play that shows, and those that wait. A new play takes over from the pose in which it
/// found the skeleton, so that nothing jumps, however often it is interrupted.
/// </summary>
sealed class Track
{
    // The pose from which the current play takes over, and a bit for each bone that the plays before have moved.
    BonePose[] before = [];
    ulong blended;

    public Queue<TrackEntry> Waiting { get; } = new();
    public TrackEntry? Current { get; private set; }

    /// <param name="entry">What plays from now on; null for nothing.</param>
    /// <param name="shown">The pose that has been seen; null when there is none yet.</param>
    public void Start(TrackEntry? entry, SkeletonPose? shown)
    {
        if (entry != null && shown != null)
        {
            if (before.Length != shown.Now.Length) before = new BonePose[shown.Now.Length];
            shown.Now.CopyTo(before, 0);
            blended = (Current is { Weight: < 1 } ? blended : 0) | (Current?.Animation?.Moved ?? 0);
        }
        entry?.Begin(shown != null);
        Current = entry;
    }

    public void Apply(SkeletonPose pose)
    {
        if (Current == null) return;
        Current.Animation?.Apply(Current.Time, pose);
        float weight = Current.Weight;
        if (weight == 1) return;
        for (ulong left = blended | (Current.Animation?.Moved ?? 0); left != 0; left &= left - 1)
        {
            int bone = BitOperations.TrailingZeroCount(left);
            pose.Now[bone] = BonePose.Lerp(before[bone], pose.Now[bone], weight);
        }
    }
}
