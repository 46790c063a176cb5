using Engine.Audio;
using FrameWork;

namespace Playthrough;

/// <summary>What one hears without a place.</summary>
static class Ears
{
    public static bool Hear(string sound)
    {
        foreach (Engine.Component part in AudioMgr.Instance.Owner.Components)
            if (part is AudioSource { IsPlaying: true, Clip: { } clip } && clip.Name == sound) return true;
        return false;
    }
}
