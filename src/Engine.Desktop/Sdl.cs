using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Desktop;

/// <summary>The library that MonoGame's window runs on, for what MonoGame doesn't pass on.</summary>
static unsafe class Sdl
{
    static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(Sdl).Assembly, null);

    /// <summary>The flag of a window that takes all the room of the desktop.</summary>
    const uint Maximised = 0x80;

    /// <summary>Calls back with every event, in the moment in which it comes in.</summary>
    public static readonly delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void*, byte*, int>, void*, void> AddEventWatch =
        (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void*, byte*, int>, void*, void>)Find("SDL_AddEventWatch");

    public static readonly delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void*, byte*, int>, void*, void> RemoveEventWatch =
        (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void*, byte*, int>, void*, void>)Find("SDL_DelEventWatch");

    static readonly delegate* unmanaged[Cdecl]<nint, DisplayMode*, int> WindowDisplayMode = (delegate* unmanaged[Cdecl]<nint, DisplayMode*, int>)Find("SDL_GetWindowDisplayMode");

    static readonly delegate* unmanaged[Cdecl]<byte*> CurrentVideoDriver = (delegate* unmanaged[Cdecl]<byte*>)Find("SDL_GetCurrentVideoDriver");

    static readonly delegate* unmanaged[Cdecl]<nint, void> MaximizeWindow = (delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_MaximizeWindow");
    static readonly delegate* unmanaged[Cdecl]<nint, uint> GetWindowFlags = (delegate* unmanaged[Cdecl]<nint, uint>)Find("SDL_GetWindowFlags");

    static readonly delegate* unmanaged[Cdecl]<nint, void> RestoreWindow = (delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_RestoreWindow");
    static readonly delegate* unmanaged[Cdecl]<nint, void> RaiseWindow = (delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_RaiseWindow");

    static readonly delegate* unmanaged[Cdecl]<byte*, byte*, int> SetHint = (delegate* unmanaged[Cdecl]<byte*, byte*, int>)Find("SDL_SetHint");

    static readonly delegate* unmanaged[Cdecl]<int*, int*, uint> GetMouseState = (delegate* unmanaged[Cdecl]<int*, int*, uint>)Find("SDL_GetMouseState");
    static readonly delegate* unmanaged[Cdecl]<int*, int*, uint> GetGlobalMouseState = (delegate* unmanaged[Cdecl]<int*, int*, uint>)Find("SDL_GetGlobalMouseState");

    static readonly delegate* unmanaged[Cdecl]<nint> GetMouseFocus = (delegate* unmanaged[Cdecl]<nint>)Find("SDL_GetMouseFocus");

    static readonly delegate* unmanaged[Cdecl]<byte*, int> SetClipboardText = (delegate* unmanaged[Cdecl]<byte*, int>)Find("SDL_SetClipboardText");
    static readonly delegate* unmanaged[Cdecl]<byte*> GetClipboardText = (delegate* unmanaged[Cdecl]<byte*>)Find("SDL_GetClipboardText");
    static readonly delegate* unmanaged[Cdecl]<uint, byte*, byte*, nint, int> ShowSimpleMessageBox =
        (delegate* unmanaged[Cdecl]<uint, byte*, byte*, nint, int>)Find("SDL_ShowSimpleMessageBox");
    static readonly delegate* unmanaged[Cdecl]<void*, void> Free = (delegate* unmanaged[Cdecl]<void*, void>)Find("SDL_free");

    public static string Clipboard
    {
        get
        {
            byte* text = GetClipboardText();
            string copied = Marshal.PtrToStringUTF8((nint)text) ?? "";
            Free(text);
            return copied;
        }
        set
        {
            fixed (byte* text = Encoding.UTF8.GetBytes(value + '\0')) SetClipboardText(text);
        }
    }

    /// <summary>Whether the left button is down as far as SDL has heard.</summary>
    public static bool IsMouseDown => (GetMouseState(null, null) & 1) != 0;

    /// <summary>Whether it is down, whatever window the mouse is over.</summary>
    public static bool IsMouseReallyDown => (GetGlobalMouseState(null, null) & 1) != 0;

    /// <summary>The mouse is over the window, and no other window between them.</summary>
    public static bool IsMouseHere => GetMouseFocus() != 0;

    /// <summary>Where the mouse is, in pixels from the window's upper left.</summary>
    public static Vector2 MousePlace
    {
        get
        {
            int x, y;
            GetMouseState(&x, &y);
            return new(x, y);
        }
    }

    public static bool IsMaximised(nint window) => (GetWindowFlags(window) & Maximised) != 0;

    public static void Maximise(nint window) => MaximizeWindow(window);

    /// <summary>False when SDL has found no display: it then draws into memory without a word.</summary>
    public static bool HasDisplay => Marshal.PtrToStringUTF8((nint)CurrentVideoDriver()) is not (null or "offscreen" or "dummy");

    /// <summary>Pictures a second of the display on which the window stands; 60 when it doesn't say.</summary>
    public static int RefreshRate(nint window)
    {
        DisplayMode mode;
        return WindowDisplayMode(window, &mode) == 0 && mode.RefreshRate > 0 ? mode.RefreshRate : 60;
    }

    /// <summary>Brings a window before all others.</summary>
    public static void ShowWindow(nint window, bool isMinimised)
    {
        if (isMinimised) RestoreWindow(window);
        RaiseWindow(window);
    }

    /// <summary>The click that brings a window back presses what it hits, too.</summary>
    public static void HearFirstClick()
    {
        fixed (byte* name = "SDL_MOUSE_FOCUS_CLICKTHROUGH\0"u8, value = "1\0"u8) SetHint(name, value);
    }

    /// <summary>Waits until somebody has read it. Without a display it does nothing.</summary>
    public static void ShowMistake(string title, string text)
    {
        const uint Error = 0x10;
        fixed (byte* above = Encoding.UTF8.GetBytes(title + '\0'), within = Encoding.UTF8.GetBytes(text + '\0')) ShowSimpleMessageBox(Error, above, within, 0);
    }

    public static nint Find(string name) => NativeLibrary.GetExport(Library, name);

    [StructLayout(LayoutKind.Sequential)]
    struct DisplayMode
    {
        public uint Format;
        public int Width, Height, RefreshRate;
        public nint DriverData;
    }
}
