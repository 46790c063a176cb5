using Engine.Animation;

namespace Engine.Skeletons;

/// <summary>Plays animations on the tracks of one skeleton: higher tracks lie over lower ones, bone by bone.</summary>
sealed class SkeletonPlayer(SkeletonRenderer owner)
{
    readonly List<Track> tracks = [];
    readonly Stack<TrackEntry> spare = new();

    // Plays that have ended. Receivers may still look at them in this frame.
    readonly List<TrackEntry> over = [];

    public TrackEntry? Current(int track) => track < tracks.Count ? tracks[track].Current : null;

    public TrackEntry Play(int track, SkeletonAnimation? animation, bool loops, float mix)
    {
        TrackEntry entry = NewEntry(track, animation, loops, mix);
        DropWaiting(tracks[track]);
        Start(tracks[track], entry);
        return entry;
    }

    public TrackEntry Queue(int track, SkeletonAnimation? animation, bool loops, float mix, float delay)
    {
        if (Current(track) is not { } current) return Play(track, animation, loops, mix);
        if (current.Loops) current.HasEnded = false;
        TrackEntry entry = NewEntry(track, animation, loops, mix);
        entry.Delay = delay;
        tracks[track].Waiting.Enqueue(entry);
        return entry;
    }

    public void Clear(int track)
    {
        if (track >= tracks.Count) return;
        DropWaiting(tracks[track]);
        Start(tracks[track], null);
    }

    public void ClearAll()
    {
        for (int i = 0; i < tracks.Count; i++) Clear(i);
    }

    public void Move(float seconds)
    {
        foreach (TrackEntry entry in over) spare.Push(entry);
        over.Clear();
        foreach (Track track in tracks) track.Current?.Move(seconds);
    }

    public void Apply(SkeletonPose pose)
    {
        foreach (Track track in tracks) track.Apply(pose);
    }

    /// <summary>Tells of all that was passed, track by track. A play or a skeleton that a receiver replaces has no more to tell.</summary>
    public void Report(float seconds)
    {
        SkeletonPose? pose = owner.ShownPose;
        for (int i = 0; i < tracks.Count && owner.ShownPose == pose; i++)
        {
            Track track = tracks[i];
            if (track.Current is not { } entry) continue;
            float waited = entry.HasEnded ? seconds * entry.Speed : 0;
            for (int passed = entry.Pass(); passed != Playhead.Nothing; passed = entry.Pass())
            {
                if (passed == Playhead.End) entry.HasEnded = true;
                if (entry.Animation != null) owner.Raise(entry, passed);
                if (track.Current != entry) break;
            }
            if (track.Current == entry && entry.HasEnded) GoOn(track, entry, waited);
        }
    }

    /// <summary>After the end of a play: the next one when its time has come; overlays go by themselves.</summary>
    void GoOn(Track track, TrackEntry ended, float waited)
    {
        if (track.Waiting.TryPeek(out TrackEntry? next))
        {
            next.Delay -= waited;
            if (next.Delay <= 0) Start(track, track.Waiting.Dequeue());
        }
        else if (ended.Animation == null && ended.Weight == 1) Start(track, null);
        else if (ended.Animation != null && !ended.Loops && ended.Track > 0) Start(track, NewEntry(ended.Track, null, false, owner.Data!.Mix));
    }

    void Start(Track track, TrackEntry? entry)
    {
        if (track.Current != null) over.Add(track.Current);
        track.Start(entry, owner.ShownPose);
    }

    void DropWaiting(Track track)
    {
        while (track.Waiting.TryDequeue(out TrackEntry? entry)) over.Add(entry);
    }

    TrackEntry NewEntry(int track, SkeletonAnimation? animation, bool loops, float mix)
    {
        while (tracks.Count <= track) tracks.Add(new());
        if (!spare.TryPop(out TrackEntry? entry)) entry = new();
        entry.Reset(track, animation, loops, mix);
        return entry;
    }
}
