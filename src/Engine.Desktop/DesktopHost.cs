using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Desktop.Audio;
using Engine.Desktop.Drawing;
using Engine.Drawing;
using Microsoft.Xna.Framework;
using Vector2 = System.Numerics.Vector2;

namespace Engine.Desktop;

/// <summary>Runs the game in a window, in real time, with picture, sound and the player's hands.</summary>
public sealed class DesktopHost : Host
{
    /// <summary>How often it looks whether the player has started the game a second time.</summary>
    const double SecondsBetweenLooks = 0.3;

    readonly FrameClock clock = new();
    readonly GraphicsWindow window;
    readonly WindowEvents events;
    readonly Speakers speakers = new();
    readonly DrawListRenderer renderer;
    readonly DrawList list;
    readonly PosixSignalRegistration[] signals;
    readonly bool isHidden;
    bool isAway;
    volatile bool isToldToEnd;
    double nextLook;

    /// <param name="dataFolder">Where saves and preferences go.</param>
    /// <param name="contentFolder">Where the content packages lie.</param>
    /// <param name="title">Stands above the picture.</param>
    /// <param name="isHidden">Runs without any display.</param>
    public DesktopHost(string dataFolder, string contentFolder, string title, bool isHidden = false) : base(dataFolder, contentFolder)
    {
        this.isHidden = isHidden;
        window = GraphicsWindow.Open(title, Screen.Width / 2, Screen.Height / 2, isHidden);
        IsFullScreen = window.IsFullScreen;
        window.Frame = Frame;
        window.Closing = AskToClose;
        renderer = new(window.GraphicsDevice);
        renderer.UploadAhead();
        list = new(renderer.TexturesAtOnce);
        events = new(this);
        signals = [.. ((PosixSignal[])[PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT]).Select(signal => PosixSignalRegistration.Create(signal, OnSignal))];
    }

    /// <summary>For a game that can't show a window of its own, to a player who started it without a terminal.</summary>
    public static void ShowMistake(string title, string text) => Sdl.ShowMistake(title, text);

    /// <summary>The whole display, or a window. The key F11 changes it, too.</summary>
    public bool IsFullScreen { get; set; }

    public override string Clipboard { get => Sdl.Clipboard; set => Sdl.Clipboard = value; }

    public override void OpenPage(Uri page)
    {
        try { Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose(); }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException)
        {
            Log.Warning($"No browser could be opened: {exception.Message}");
        }
    }

    /// <summary>The part of the window that is the game's screen: as large as fits, in the middle.</summary>
    Rectangle Area
    {
        get
        {
            (int left, int top, int width, int height) = Screen.Fit(window.Picture.Width, window.Picture.Height);
            return new(left, top, width, height);
        }
    }

    /// <summary>Runs until the player or the game ends it; gives the process's exit code.</summary>
    public int Run()
    {
        window.Run();
        return App.ExitCode ?? 0;
    }

    /// <summary>The place on the game's screen of a pixel of the window, counted from the upper left.</summary>
    internal Vector2 ToScreen(Vector2 pixel)
    {
        Rectangle area = Area;
        return new((pixel.X - area.X) * Screen.Width / area.Width, (area.Bottom - pixel.Y) * Screen.Height / area.Height);
    }

    internal Vector2 WindowSize => new(window.Picture.Width, window.Picture.Height);

    protected override void OnEnded()
    {
        foreach (PosixSignalRegistration signal in signals) signal.Dispose();
        events.Dispose();
        speakers.Dispose();
        renderer.Dispose();
        window.Dispose();
    }

    void Frame()
    {
        float seconds = clock.Next(1.0 / Sdl.RefreshRate(window.Window.Handle));
        LookForCalls();
        events.LookForPress();
        if (events.IsMinimised != isAway)
        {
            isAway = events.IsMinimised;
            speakers.Pause(isAway);
            if (isAway) Focus(false);
            Pause(isAway);
        }
        if (isToldToEnd) CloseAtOnce();
        if (IsOver)
        {
            if (!isHidden) window.Shape.Save();
            window.End();
            return;
        }
        if (isAway && HasFinished)
        {
            Thread.Sleep(50);
            return;
        }
        window.IsFullScreen = IsFullScreen;
        if (speakers.Check(seconds)) SoundCardChanged();
        // The window may have another shape now, and what is laid out for it should have that, too.
        Rectangle area = Area;
        Step(seconds);
        Draw(area);
    }

    /// <summary>Logout, shutdown, or a closed terminal: the game ends as with its window. Comes on a thread of its own.</summary>
    void OnSignal(PosixSignalContext context)
    {
        context.Cancel = true;
        isToldToEnd = true;
    }

    void LookForCalls()
    {
        if (Uptime < nextLook) return;
        nextLook = Uptime + SecondsBetweenLooks;
        if (WasCalled) Sdl.ShowWindow(window.Window.Handle, events.IsMinimised);
    }

    void Draw(Rectangle area)
    {
        Camera.DrawAll(list);
        renderer.Draw(list, area);
        renderer.UploadNext();
    }
}
