using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.Skeletons;

/// <summary>
/// Shows a skeleton and moves it: in the world at 64 pixels a unit, in a user interface at one canvas unit a pixel. Each frame
/// brings, in this order: the new pose with all followers in place, <see cref="Posed"/>, the events passed, the ends reached.
/// </summary>
public sealed class SkeletonRenderer : Renderer
{
    readonly SkeletonPlayer player;
    readonly List<SkeletonFollower> followers = [];
    SkeletonData? data;
    SkeletonPose? pose;
    bool isPosed, isSeen;

    public SkeletonRenderer() => player = new(this);

    /// <summary>After each pose, with everything that follows the skeleton in place.</summary>
    public event Action? Posed;

    /// <summary>An animation has passed one of its events.</summary>
    public event Action<TrackEntry, string>? Event;

    /// <summary>An animation has reached its end; a looping one does so each time round, a replaced one never.</summary>
    public event Action<TrackEntry>? Completed;

    /// <summary>The kind of skeleton. Another one begins afresh: at rest, in its own skin, with nothing playing but <see cref="Animation"/>.</summary>
    [Field]
    public SkeletonData? Data
    {
        get => data;
        set
        {
            data = value;
            pose = null;
            isPosed = isSeen = false;
            player.ClearAll();
        }
    }

    /// <summary>A skin worn from the start, besides the default one.</summary>
    [Field] public string Skin { get; set; } = "";

    /// <summary>Played in a loop from the start.</summary>
    [Field] public string Animation { get; set; } = "";

    /// <summary>The pace of everything that plays here.</summary>
    [Field] public float Speed { get; set; } = 1;

    /// <summary>-1 mirrors the skeleton; the object's own scale stays out of it.</summary>
    [Field] public float ScaleX { get; set; } = 1;

    /// <summary>Bones and slots; null without data.</summary>
    public SkeletonPose? Pose => pose ?? (data == null ? null : Begin(data));

    /// <summary>The pose that has been seen; null as long as there is none.</summary>
    internal SkeletonPose? ShownPose => isSeen ? pose : null;

    /// <summary>What shows instead of the pictures in some slots; the last one counts.</summary>
    internal List<SlotPicture> Covers { get; } = [];

    /// <summary>From the skeleton's space to the object's.</summary>
    Matrix3x2 ToOwner => Owner.Rect == null ? Matrix3x2.CreateScale(ScaleX, 1) : Matrix3x2.CreateScale(ScaleX * Sprite.PixelsPerUnit, Sprite.PixelsPerUnit);

    /// <summary>Where a point of a slot is in the world, and the way it points.</summary>
    public bool TryFindPoint(string slotName, string pointName, out Vector2 position, out Vector2 direction)
    {
        (position, direction) = (default, Vector2.UnitX);
        if (Pose is not { } current || current.Data.FindSlot(slotName) is not (>= 0 and var slot)
            || current.FindAttachment(slot, pointName) is not PointAttachment point)
            return false;
        Matrix3x2 toWorld = current[current.Data.Slots[slot].Bone] * ToOwner * Owner.ToWorld;
        (float sin, float cos) = MathF.SinCos(point.Angle * (MathF.PI / 180));
        position = Vector2.Transform(point.Position, toWorld);
        direction = Vector2.Normalize(Vector2.TransformNormal(new(cos, sin), toWorld));
        return true;
    }

    /// <summary>The corners of all that it shows now, in the object's space.</summary>
    public (Vector2 Min, Vector2 Max) FindBounds()
    {
        if (Pose is not { } current) return default;
        Apply();
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < current.Data.Slots.Length; i++)
        {
            if (current.GetAttachment(i) is not PictureAttachment picture) continue;
            Vector4 area = Area.Around(picture.Min, picture.Max, current[current.Data.Slots[i].Bone] * ToOwner);
            (min, max) = (Vector2.Min(min, new(area.X, area.Y)), Vector2.Max(max, new(area.Z, area.W)));
        }
        return min.X > max.X ? default : (min, max);
    }

    /// <summary>Plays an animation from its beginning instead of what the track plays.</summary>
    public TrackEntry Play(int track, string animation, bool loops = false)
    {
        SkeletonAnimation? found = Find(animation);
        return player.Play(track, found, loops, MixOf(found));
    }

    /// <summary>Plays an animation so many seconds after the end of what the track plays, or of its running lap.</summary>
    public TrackEntry Queue(int track, string animation, bool loops = false, float delay = 0)
    {
        SkeletonAnimation? found = Find(animation);
        return player.Queue(track, found, loops, MixOf(found), delay);
    }

    /// <summary>Lets a track go: within so many seconds the ones below show again.</summary>
    public void Stop(int track, float mix = 0)
    {
        if (mix > 0 && player.Current(track) != null) player.Play(track, null, false, mix);
        else player.Clear(track);
    }

    /// <summary>What a track plays; null when it is empty.</summary>
    public TrackEntry? Current(int track) => player.Current(track);

    /// <summary>Lays the running animations over the bones and slots again, after code has changed them.</summary>
    public void Apply()
    {
        if (Pose is not { } current) return;
        current.Relax();
        player.Apply(current);
        Refresh();
    }

    /// <summary>Places all bones and followers anew, after code has moved a bone.</summary>
    public void Refresh() => Solve(0);

    protected override void OnAnimate()
    {
        if (Pose is not { } current) return;
        float seconds = Time.Delta * Speed;
        player.Move(seconds);
        current.Relax();
        player.Apply(current);
        Solve(seconds);
        isSeen = true;
        foreach (Action receiver in Delegate.EnumerateInvocationList(Posed))
        {
            try { receiver(); }
            catch (Exception exception) { Log.Exception(exception, this); }
        }
        player.Report(seconds);
    }

    /// <summary>Who comes back into sight, perhaps as somebody else, begins with the pose that he has then.</summary>
    protected override void OnDisabled() => isPosed = isSeen = false;

    protected internal override void Draw(DrawList list, float alpha) => Draw(list, Vector2.Zero, Tint(alpha));

    /// <summary>Adds all its pictures, so far beside their places in the world.</summary>
    internal void Draw(DrawList list, Vector2 aside, uint color)
    {
        if (Pose is not { } current) return;
        if (!isSeen) Apply();
        isSeen = true;
        Matrix3x2 toWorld = ToOwner * Owner.ToWorld;
        toWorld.Translation += aside;
        for (int i = 0; i < current.Data.Slots.Length; i++)
        {
            if (current.GetAttachment(i) is not PictureAttachment picture) continue;
            SlotData slot = current.Data.Slots[i];
            Matrix3x2 place = current[slot.Bone] * toWorld;
            if (Covers.Count > 0 && CoverOf(slot.Name) is { } cover) cover.Draw(list, place, color);
            else list.Stretch(picture.Sprite, place, picture.Min, picture.Max, color);
        }
    }

    internal void Add(SkeletonFollower follower)
    {
        followers.Add(follower);
        if (isPosed) follower.Follow(pose!, ToOwner, Owner);
    }

    internal void Remove(SkeletonFollower follower) => followers.Remove(follower);

    /// <summary>Tells of an event of the animation, or of its end.</summary>
    internal void Raise(TrackEntry entry, int passed)
    {
        if (passed == Playhead.End)
        {
            foreach (Action<TrackEntry> receiver in Delegate.EnumerateInvocationList(Completed))
            {
                try { receiver(entry); }
                catch (Exception exception) { Log.Exception(exception, this); }
            }
            return;
        }
        string name = entry.Animation!.Events[passed].Name;
        foreach (Action<TrackEntry, string> receiver in Delegate.EnumerateInvocationList(Event))
        {
            try { receiver(entry, name); }
            catch (Exception exception) { Log.Exception(exception, this); }
        }
    }

    SkeletonPose Begin(SkeletonData kind)
    {
        pose = new(kind);
        if (kind.FindSkin(Skin) is { } skin) pose.Wear(skin);
        if (player.Current(0) == null && kind.TryFindAnimation(Animation, out _)) Play(0, Animation, true);
        return pose;
    }

    SlotPicture? CoverOf(string slot)
    {
        for (int i = Covers.Count - 1; i >= 0; i--)
            if (Covers[i].Slot == slot) return Covers[i];
        return null;
    }

    void Solve(float seconds)
    {
        if (Pose is not { } current) return;
        Matrix3x2 toOwner = ToOwner;
        current.Solve(toOwner * Owner.ToWorld, isPosed ? seconds : -1);
        isPosed = true;
        for (int i = 0; i < followers.Count; i++) followers[i].Follow(current, toOwner, Owner);
    }

    SkeletonAnimation? Find(string name)
    {
        if (data != null && data.TryFindAnimation(name, out SkeletonAnimation? animation)) return animation;
        Log.Error($"{this} can't play '{name}': {(data == null ? "it has no skeleton" : $"{data.Name} has no such animation")}.");
        return null;
    }

    float MixOf(SkeletonAnimation? animation) => animation?.Mix ?? data?.Mix ?? 0;
}
