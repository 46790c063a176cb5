using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Engine.Input;

namespace Engine.Desktop;

/// <summary>
/// Hears everything that happens to the window in the order in which it happens, so that no quick tap falls between two frames,
/// and tells the engine's <see cref="Device"/>.
/// </summary>
sealed unsafe class WindowEvents : IDisposable
{
    const uint WindowChange = 0x200, KeyDown = 0x300, KeyUp = 0x301, TextInput = 0x303, MouseMove = 0x400, MouseDown = 0x401, MouseUp = 0x402, Wheel = 0x403;
    const uint FingerDown = 0x700, FingerUp = 0x701, FingerMove = 0x702, LowMemory = 0x102;
    const byte Minimised = 7, Maximised = 8, Restored = 9, FocusGained = 12, FocusLost = 13, LeftButton = 1;

    /// <summary>Stands for a mouse event that SDL made out of a finger's.</summary>
    const uint FingerAsMouse = uint.MaxValue;

    static WindowEvents? current;

    readonly DesktopHost host;
    readonly long[] fingers = new long[10];

    /// <summary>The mouse was held when another window took over. Who lets go there isn't heard, and SDL passes over the next press.</summary>
    bool isHeldAway;

    /// <summary>The mouse has been let go since that other window took over.</summary>
    bool hasLetGo;

    public WindowEvents(DesktopHost host)
    {
        this.host = host;
        current = this;
        Sdl.HearFirstClick();
        Sdl.AddEventWatch(&OnEvent, null);
    }

    public bool IsMinimised { get; private set; }

    /// <summary>Hears the press that SDL passes over.</summary>
    public void LookForPress()
    {
        if (!isHeldAway) return;
        bool isDown = Sdl.IsMouseReallyDown;
        hasLetGo |= !isDown;
        if (!isDown || !hasLetGo || !Sdl.IsMouseHere) return;
        isHeldAway = false;
        Device.PointerDown(0, host.ToScreen(Sdl.MousePlace));
    }

    public void Dispose()
    {
        Sdl.RemoveEventWatch(&OnEvent, null);
        current = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int OnEvent(void* context, byte* happening)
    {
        try { current?.Hear(happening); }
        catch (Exception exception) { Log.Exception(exception); }
        return 0;
    }

    /// <summary>Reads an event, whose parts lie where SDL 2 puts them: its kind comes first.</summary>
    void Hear(byte* e)
    {
        switch (*(uint*)e)
        {
            case LowMemory: host.LowMemory(); break;
            case WindowChange when e[12] is Minimised: IsMinimised = true; break;
            case WindowChange when e[12] is Restored or Maximised: IsMinimised = false; break;
            case WindowChange when e[12] is FocusGained: host.Focus(true); break;
            case WindowChange when e[12] is FocusLost:
                (isHeldAway, hasLetGo) = (Sdl.IsMouseDown, false);
                host.Focus(false);
                break;
            case KeyDown when KeyTable.Find(*(int*)(e + 16), *(int*)(e + 20)) is not Key.None and var key:
                Device.KeyDown(key);
                if (key == Key.F11 && e[13] == 0) host.IsFullScreen = !host.IsFullScreen;
                break;
            case KeyUp when KeyTable.Find(*(int*)(e + 16), *(int*)(e + 20)) is not Key.None and var key: Device.KeyUp(key); break;
            case TextInput: Device.Type(Encoding.UTF8.GetString(MemoryMarshal.CreateReadOnlySpanFromNullTerminated(e + 12))); break;
            case MouseMove when *(uint*)(e + 12) != FingerAsMouse: Device.PointerMove(0, MousePlace(e)); break;
            case MouseDown when *(uint*)(e + 12) != FingerAsMouse && e[16] == LeftButton:
                isHeldAway = false;
                Device.PointerDown(0, MousePlace(e));
                break;
            case MouseUp when *(uint*)(e + 12) != FingerAsMouse && e[16] == LeftButton:
                isHeldAway = false;
                Device.PointerUp(0, MousePlace(e));
                break;
            case Wheel: Device.Turn(*(float*)(e + 32)); break;
            case FingerDown: Device.PointerDown(Finger(e), FingerPlace(e)); break;
            case FingerMove: Device.PointerMove(Finger(e), FingerPlace(e)); break;
            case FingerUp:
                int finger = Finger(e);
                Device.PointerUp(finger, FingerPlace(e));
                Device.PointerGone(finger);
                fingers[finger] = 0;
                break;
        }
    }

    /// <summary>The pointer's number of a finger: the lowest that no other finger has.</summary>
    int Finger(byte* e)
    {
        long id = *(long*)(e + 16) + 1;
        int finger = Array.IndexOf(fingers, id);
        if (finger < 0) finger = Math.Max(0, Array.IndexOf(fingers, 0));
        fingers[finger] = id;
        return finger;
    }

    Vector2 MousePlace(byte* e) => host.ToScreen(new(*(int*)(e + 20), *(int*)(e + 24)));
    Vector2 FingerPlace(byte* e) => host.ToScreen(new Vector2(*(float*)(e + 24), *(float*)(e + 28)) * host.WindowSize);
}
