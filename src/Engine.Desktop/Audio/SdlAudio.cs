using System.Runtime.InteropServices;

namespace Engine.Desktop.Audio;

/// <summary>The few audio calls of SDL, the library that the window runs on, too. It asks for sound on a thread of its own, so a slow frame leaves no gap.</summary>
static unsafe class SdlAudio
{
    public const ushort Signed16Bit = 0x8010;
    public const int Stopped = 0;

    static readonly nint Library = NativeLibrary.Load(FileName, typeof(SdlAudio).Assembly, null);

    public static readonly delegate* unmanaged[Cdecl]<byte*, int> Start = (delegate* unmanaged[Cdecl]<byte*, int>)Find("SDL_AudioInit");
    public static readonly delegate* unmanaged[Cdecl]<byte*, int, Format*, Format*, int, uint> Open =
        (delegate* unmanaged[Cdecl]<byte*, int, Format*, Format*, int, uint>)Find("SDL_OpenAudioDevice");
    public static readonly delegate* unmanaged[Cdecl]<uint, int, void> Pause = (delegate* unmanaged[Cdecl]<uint, int, void>)Find("SDL_PauseAudioDevice");
    public static readonly delegate* unmanaged[Cdecl]<uint, int> Status = (delegate* unmanaged[Cdecl]<uint, int>)Find("SDL_GetAudioDeviceStatus");
    public static readonly delegate* unmanaged[Cdecl]<uint, void> Close = (delegate* unmanaged[Cdecl]<uint, void>)Find("SDL_CloseAudioDevice");
    static readonly delegate* unmanaged[Cdecl]<byte*> LastError = (delegate* unmanaged[Cdecl]<byte*>)Find("SDL_GetError");

    public static string Error => Marshal.PtrToStringUTF8((nint)LastError()) ?? "";

    static string FileName => OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";

    static nint Find(string name) => NativeLibrary.GetExport(Library, name);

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
