using System.Numerics;
using Engine.Templates;

namespace Engine.Audio;

/// <summary>Plays one clip at a time, everywhere alike or from where its object stands.</summary>
public sealed class AudioSource : Component
{
    /// <summary>The distance to the side at which a positional sound is half as loud on the other side.</summary>
    const float HalfPanDistance = 8;

    readonly Voice voice = new(Hearing.Mixer);

    [Field] public AudioClip? Clip { get; set; }

    [Field] public float Pitch { get => voice.Pitch; set => voice.Pitch = value; }

    [Field] public bool Loop { get => voice.Loop; set => voice.Loop = value; }

    [Field] public float Volume { get; set; } = 1;

    /// <summary>A muted source plays on unheard.</summary>
    [Field] public bool Mute { get; set; }

    /// <summary>0 is heard everywhere alike, 1 only from where the object stands.</summary>
    [Field] public float SpatialBlend { get; set; }

    /// <summary>Up to here a positional sound keeps its full volume; from here on it fades in a straight line.</summary>
    [Field] public float MinDistance { get; set; } = 1;

    /// <summary>From here on a positional sound is silent.</summary>
    [Field] public float MaxDistance { get; set; } = 500;

    /// <summary>Seconds from the start of the clip; 0 rewinds.</summary>
    public float Time { get => voice.Time; set => voice.Time = value; }

    /// <summary>False when paused, stopped or at the end of the clip.</summary>
    public bool IsPlaying => voice.IsPlaying;

    /// <summary>Plays the clip from its start. A source that isn't at work stays silent.</summary>
    public void Play()
    {
        if (!IsAtWork || !Clip.Exists()) return;
        Place();
        voice.Play(Clip);
    }

    public void Pause() => voice.Pause();

    /// <summary>Goes on after <see cref="Pause"/>.</summary>
    public void Resume()
    {
        if (IsAtWork) voice.Resume();
    }

    public void Stop() => voice.Stop();

    protected override void OnLateFrame() => Place();
    protected override void OnDisabled() => voice.Stop();

    void Place()
    {
        float loudness = 1, pan = 0;
        if (SpatialBlend > 0 && Hearing.Listener is { } listener)
        {
            Vector2 away = Owner.Position - listener.Owner.Position;
            float range = MathF.Max(MaxDistance - MinDistance, 0.001f);
            float near = 1 - Math.Clamp((away.Length() - MinDistance) / range, 0, 1);
            loudness = 1 + (SpatialBlend * (near - 1));
            pan = SpatialBlend * away.X / (MathF.Abs(away.X) + HalfPanDistance);
        }

        voice.Volume = Mute ? 0 : Volume * loudness;
        voice.Pan = pan;
    }
}
