using System.Runtime.InteropServices;

namespace Engine.Desktop.Audio;

/// <summary>
/// The few audio calls of SDL, the library that the window runs on, too. It asks for sound on a thread of its own, so a slow frame leaves no gap.
/// </summary>
static unsafe class SdlAudio
{
    public const ushort Signed16Bit = 0x8010;
    public const int Stopped = 0;

    public static readonly delegate* unmanaged[Cdecl]<byte*, int> Start = (delegate* unmanaged[Cdecl]<byte*, int>)Sdl.Find("SDL_AudioInit");
    public static readonly delegate* unmanaged[Cdecl]<byte*, int, Format*, Format*, int, uint> Open =
        (delegate* unmanaged[Cdecl]<byte*, int, Format*, Format*, int, uint>)Sdl.Find("SDL_OpenAudioDevice");
    public static readonly delegate* unmanaged[Cdecl]<uint, int, void> Pause = (delegate* unmanaged[Cdecl]<uint, int, void>)Sdl.Find("SDL_PauseAudioDevice");
    public static readonly delegate* unmanaged[Cdecl]<uint, int> Status = (delegate* unmanaged[Cdecl]<uint, int>)Sdl.Find("SDL_GetAudioDeviceStatus");
    public static readonly delegate* unmanaged[Cdecl]<uint, void> Close = (delegate* unmanaged[Cdecl]<uint, void>)Sdl.Find("SDL_CloseAudioDevice");
    static readonly delegate* unmanaged[Cdecl]<byte*> LastError = (delegate* unmanaged[Cdecl]<byte*>)Sdl.Find("SDL_GetError");

    public static string Error => Marshal.PtrToStringUTF8((nint)LastError()) ?? "";

    [StructLayout(LayoutKind.Sequential)]
    public struct Format
    {
        public int Rate;
        public ushort Samples;
        public byte Channels;
        public byte Silence;
        public ushort BlockFrames;
        public ushort Padding;
        public uint BlockBytes;
        public delegate* unmanaged[Cdecl]<nint, byte*, int, void> Fill;
        public nint Context;
    }
}
