using System.Reflection;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Desktop;

/// <summary>MonoGame's window with its graphics device.</summary>
sealed partial class GraphicsWindow : Game
{
    readonly Action frame;

    /// <param name="title">Stands above the picture.</param>
    /// <param name="width">The first size of the picture, in pixels.</param>
    /// <param name="isHidden">Draws without any display.</param>
    /// <param name="frame">Called for every frame while the window runs.</param>
    public GraphicsWindow(string title, int width, int height, bool isHidden, Action frame)
    {
        this.frame = frame;
        Manager = new(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = !isHidden,
            HardwareModeSwitch = false,
        };
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        Window.Title = title;
        Window.AllowUserResizing = true;
    }

    public GraphicsDeviceManager Manager { get; }

    public static GraphicsWindow Open(string title, int width, int height, bool isHidden, Action frame)
    {
        if (isHidden && !OperatingSystem.IsWindows())
        {
            // SDL reads its settings from the process's own environment, which .NET only copies.
            SetEnvironment("SDL_VIDEODRIVER", "offscreen", 1);
            // SDL lets go of this library with the window, but threads that have drawn return to it when they end.
            NativeLibrary.TryLoad("libEGL.so.1", out _);
        }
        // MonoGame takes the first thread that ever used it for the one that draws; tests come on several, one after the other.
        typeof(Game).Assembly.GetType("Microsoft.Xna.Framework.Threading")!.GetField("_mainThreadId", BindingFlags.Static | BindingFlags.NonPublic)!
            .SetValue(null, Environment.CurrentManagedThreadId);
        return new(title, width, height, isHidden, frame);
    }

    protected override void Draw(GameTime gameTime) => frame();

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int replace);
}
