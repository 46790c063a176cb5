using System.Reflection;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Desktop;

/// <summary>MonoGame's window with its graphics device.</summary>
sealed partial class GraphicsWindow : Game
{
    /// <summary>The C library's number for the size from which on a block of memory is the system's own, and goes back to it when it is freed.</summary>
    const int MapBlocksFrom = -3;

    readonly GraphicsDeviceManager manager;

    /// <summary>Whether the window was maximised before it filled the display.</summary>
    bool wasMaximised;

    GraphicsWindow(string title, int width, int height, bool isHidden)
    {
        WindowShape shape = Choose(width, height, isHidden);
        wasMaximised = shape.IsMaximised;
        manager = new(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = shape.Width,
            PreferredBackBufferHeight = shape.Height,
            IsFullScreen = shape.IsFullScreen,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = !isHidden,
            HardwareModeSwitch = false,
        };
        manager.PreparingDeviceSettings += static (_, e) => e.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        Window.Title = title;
        Window.AllowUserResizing = true;
    }

    /// <summary>Called for every frame while the window runs.</summary>
    public Action? Frame { get; set; }

    /// <summary>The player wants to close the window; it stays until <see cref="End"/>.</summary>
    public Action? Closing { get; set; }

    public bool HasEnded { get; private set; }

    public Rectangle Picture => GraphicsDevice.PresentationParameters.Bounds;

    public bool IsFullScreen
    {
        get => manager.IsFullScreen;
        set
        {
            if (manager.IsFullScreen == value) return;
            if (value) wasMaximised = Sdl.IsMaximised(Window.Handle);
            // The size of a maximised one isn't its own: made smaller again, it gets the last that it had here.
            if (value && !wasMaximised) (manager.PreferredBackBufferWidth, manager.PreferredBackBufferHeight) = (Picture.Width, Picture.Height);
            manager.IsFullScreen = value;
            manager.ApplyChanges();
            if (!value && wasMaximised) Sdl.Maximise(Window.Handle);
        }
    }

    /// <summary>How it is now. A maximised one has no size of its own: it keeps the last that it had here.</summary>
    public WindowShape Shape
    {
        get
        {
            bool isMaximised = IsFullScreen ? wasMaximised : Sdl.IsMaximised(Window.Handle);
            return IsFullScreen || isMaximised
                ? new(manager.PreferredBackBufferWidth, manager.PreferredBackBufferHeight, isMaximised, IsFullScreen)
                : new(Picture.Width, Picture.Height, false, false);
        }
    }

    /// <summary>
    /// Makes a window as the player has left it, at first one of this shape, as large as suits the display. It shows as soon as it runs; a hidden
    /// one has just this size and is drawn into memory. Throws an <see cref="IOException"/> for the player where nothing can be shown.
    /// </summary>
    public static GraphicsWindow Open(string title, int width, int height, bool isHidden)
    {
        if (isHidden && !OperatingSystem.IsWindows())
        {
            // SDL reads its settings from the process's own environment, which .NET only copies.
            SetEnvironment("SDL_VIDEODRIVER", "offscreen", 1);
            // SDL lets go of this library with the window, but threads that have drawn return to it when they end.
            NativeLibrary.TryLoad("libEGL.so.1", out _);
        }
        // Where a processor stands in for the graphics card, freed pages would stay with the process.
        if (OperatingSystem.IsLinux()) SetAllocator(MapBlocksFrom, 1 << 20);
        // MonoGame takes the first thread that ever used it for the one that draws; tests come on several, one after the other.
        typeof(Game).Assembly.GetType("Microsoft.Xna.Framework.Threading")!.GetField("_mainThreadId", BindingFlags.Static | BindingFlags.NonPublic)!
            .SetValue(null, Environment.CurrentManagedThreadId);
        GraphicsWindow window = new(title, width, height, isHidden);
        if (window.Start(isHidden) is not { } obstacle) return window;
        window.Dispose();
        throw new IOException(obstacle);
    }

    public void End()
    {
        HasEnded = true;
        Exit();
    }

    /// <summary>Runs the first frame. Where the machine can't, it gives the reason, for the player.</summary>
    string? Start(bool isHidden)
    {
        if (!isHidden && !Sdl.HasDisplay) return "There is no display for the game's window.";
        try { RunOneFrame(); }
        catch (NoSuitableGraphicsDeviceException) { return "The graphics driver of this machine can't draw the game. It needs OpenGL, which a newer driver may bring."; }
        if (wasMaximised && !IsFullScreen) Sdl.Maximise(Window.Handle);
        return null;
    }

    /// <summary>As the player has left it. A hidden window has just the size that is asked for.</summary>
    static WindowShape Choose(int width, int height, bool isHidden)
    {
        if (isHidden) return new(width, height, false, false);
        DisplayMode display = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        return WindowShape.Load().On(display.Width, display.Height, (float)width / height);
    }

    protected override void Draw(GameTime gameTime) => Frame?.Invoke();

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        args.Cancel = !HasEnded;
        if (!HasEnded) Closing?.Invoke();
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int replace);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetAllocator(int option, int value);
}
