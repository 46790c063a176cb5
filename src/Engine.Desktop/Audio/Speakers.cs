using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Engine.Audio;

namespace Engine.Desktop.Audio;

/// <summary>Brings what the game sounds like to the sound card. Without one the game goes on in silence, and the log says so once.</summary>
public sealed unsafe class Speakers : IDisposable
{
    const int BlockFrames = 1024;
    const double SecondsBetweenChecks = 1;

    readonly bool hasWorked;
    uint device;
    double untilCheck = SecondsBetweenChecks;

    /// <param name="driver">The name of the system's sound driver to use; null picks the usual one.</param>
    public Speakers(string? driver = null)
    {
        byte[]? name = driver == null ? null : Encoding.UTF8.GetBytes(driver + '\0');
        fixed (byte* start = name)
        {
            if (SdlAudio.Start(start) == 0) device = Open();
        }

        Hearing.HasCard = hasWorked = device != 0;
        if (!hasWorked) Log.Info($"No sound: {SdlAudio.Error}");
    }

    /// <summary>Call it every frame. When the card is gone (headphones unplugged), the sound moves to another one as soon as there is one.</summary>
    /// <returns>True when the sound comes from another card than before.</returns>
    public bool Check(float seconds)
    {
        if (!hasWorked || (untilCheck -= seconds) > 0) return false;
        untilCheck = SecondsBetweenChecks;
        if (device != 0)
        {
            if (SdlAudio.Status(device) != SdlAudio.Stopped) return false;
            SdlAudio.Close(device);
            Log.Info("The sound card is gone.");
        }

        device = Open();
        Hearing.HasCard = device != 0;
        return Hearing.HasCard;
    }

    /// <summary>Silence while the player is away; the sounds stand still.</summary>
    public void Pause(bool paused)
    {
        if (device != 0) SdlAudio.Pause(device, paused ? 1 : 0);
    }

    public void Dispose()
    {
        if (device != 0) SdlAudio.Close(device);
        device = 0;
        Hearing.HasCard = false;
    }

    static uint Open()
    {
        var format = new SdlAudio.Format { Rate = AudioClip.Rate, Samples = SdlAudio.Signed16Bit, Channels = 2, BlockFrames = BlockFrames, Fill = &Fill };
        uint opened = SdlAudio.Open(null, 0, &format, null, 0);
        if (opened != 0) SdlAudio.Pause(opened, 0);
        return opened;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint context, byte* block, int bytes) => Hearing.Mixer.Mix(new Span<short>(block, bytes / sizeof(short)));
}
