namespace Engine.Audio;

/// <summary>What the player hears: the one mixer of the game, and the place from which positional sounds are heard.</summary>
public static class Hearing
{
    static readonly List<AudioListener> Listeners = [];

    public static Mixer Mixer { get; } = new();

    /// <summary>True while a sound card asks the mixer for blocks. Without one each frame lets its time pass in silence.</summary>
    public static bool HasCard { get; set; }

    /// <summary>The listener that was enabled last; null when nobody listens.</summary>
    internal static AudioListener? Listener => Listeners.Count > 0 ? Listeners[^1] : null;

    internal static void Add(AudioListener listener) => Listeners.Add(listener);
    internal static void Remove(AudioListener listener) => Listeners.Remove(listener);

    internal static void Advance(float seconds)
    {
        if (!HasCard) Mixer.Skip(seconds);
    }
}
