namespace Engine.Audio;

/// <summary>
/// Plays one clip at a time through its mixer. One thread steers it while another one mixes: what is asked for here is heard from the next chunk on,
/// as a short slide instead of a click.
/// </summary>
public sealed class Voice(Mixer mixer)
{
    /// <summary>The part of full volume by which a sound can fall in a chunk. It rises within one.</summary>
    const float FallPerChunk = 0.25f;

    AudioClip? clip;
    int take;
    double position;
    bool playing;

    // A start or jump waits here until the sound before it has faded.
    AudioClip? nextClip;
    int nextTake;
    double nextPosition;
    bool jumps;

    // How loud each side was at the end of the last chunk.
    float left;
    float right;

    public float Volume { get; set; } = 1;

    /// <summary>Speed: 2 is twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>-1 is left, 0 the middle, 1 right.</summary>
    public float Pan { get; set; }

    public bool Loop { get; set; }

    /// <summary>False when paused, stopped or at the end of the clip.</summary>
    public bool IsPlaying
    {
        get { lock (mixer.Gate) return playing; }
    }

    /// <summary>Seconds from the start of the clip.</summary>
    public float Time
    {
        get { lock (mixer.Gate) return (float)((jumps ? nextPosition : position) / AudioClip.Rate); }
        set { lock (mixer.Gate) JumpTo(jumps ? nextClip : clip, jumps ? nextTake : take, value); }
    }

    internal bool IsIdle => !playing && !jumps && left == 0 && right == 0;

    /// <summary>Plays a clip from its start, in place of whatever was playing.</summary>
    public void Play(AudioClip next)
    {
        lock (mixer.Gate)
        {
            JumpTo(next, next.NextTake(), 0);
            playing = next.Frames > 0;
            mixer.Add(this);
        }
    }

    /// <summary>Holds the clip where it is until <see cref="Resume"/>.</summary>
    public void Pause()
    {
        lock (mixer.Gate) playing = false;
    }

    /// <summary>Goes on where <see cref="Pause"/> stopped.</summary>
    public void Resume()
    {
        lock (mixer.Gate)
        {
            playing = (jumps ? nextClip : clip) is { Frames: > 0 };
            mixer.Add(this);
        }
    }

    /// <summary>Ends the clip for good.</summary>
    public void Stop()
    {
        lock (mixer.Gate)
        {
            playing = false;
            JumpTo(null, 0, 0);
        }
    }

    /// <summary>Adds the next chunk of this voice to the mix.</summary>
    internal void Mix(Span<float> chunk)
    {
        if (jumps && left == 0 && right == 0) Jump();
        short[]? samples = mixer.Waits ? clip?.Samples : clip?.ReadySamples;
        bool heard = playing && !jumps && samples != null;
        float volume = heard ? Volume / short.MaxValue : 0;
        float toLeft = Slide(left, volume * MathF.Min(1, 1 - Pan));
        float toRight = Slide(right, volume * MathF.Min(1, 1 + Pan));
        if (samples != null && (heard || left > 0 || right > 0)) Mix(samples, chunk, (toLeft - left) / Limiter.Chunk, (toRight - right) / Limiter.Chunk);
        left = toLeft;
        right = toRight;
    }

    /// <summary>Moves on as if the frames had been played.</summary>
    internal void Skip(double frames)
    {
        left = right = 0;
        if (jumps) Jump();
        if (playing) Move(frames * Math.Max(0, Pitch));
    }

    void JumpTo(AudioClip? next, int atTake, double seconds)
    {
        nextClip = next;
        nextTake = atTake;
        nextPosition = Math.Clamp(seconds * AudioClip.Rate, 0, next?.Frames ?? 0);
        jumps = true;
        if (left == 0 && right == 0) Jump();
    }

    void Jump()
    {
        (clip, take, position, jumps) = (nextClip, nextTake, nextPosition, false);
        nextClip = null;
    }

    static float Slide(float from, float to) => MathF.Max(to, from - (FallPerChunk / short.MaxValue));

    void Mix(short[] samples, Span<float> chunk, float leftStep, float rightStep)
    {
        int frames = clip!.Frames;
        int channels = clip.Channels;
        double step = Math.Max(0, Pitch);
        double place = position;
        float leftGain = left;
        float rightGain = right;
        for (int i = 0; i < chunk.Length && (place < frames || Loop); i += 2)
        {
            if (place >= frames) place %= frames;
            int frame = (int)place;
            int next = frame + 1 < frames ? frame + 1 : Loop ? 0 : frame;
            float part = (float)(place - frame);
            int at = (take + frame) * channels;
            int after = (take + next) * channels;
            float first = samples[at] + ((samples[after] - samples[at]) * part);
            float second = channels == 1 ? first : samples[at + 1] + ((samples[after + 1] - samples[at + 1]) * part);
            leftGain += leftStep;
            rightGain += rightStep;
            chunk[i] += first * leftGain;
            chunk[i + 1] += second * rightGain;
            place += step;
        }

        Move(place - position);
    }

    void Move(double frames)
    {
        position += frames;
        if (position < clip!.Frames) return;
        if (Loop)
        {
            position %= clip.Frames;
        }
        else
        {
            position = clip.Frames;
            // The next sound may wait for this one to fade, and hasn't begun.
            if (!jumps) playing = false;
        }
    }
}
