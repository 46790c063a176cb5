using System.Diagnostics;
using System.Globalization;

namespace Engine;

/// <summary>
/// What carries the engine: a window with its loop, or a test. It gives the clocks and folders and steps the frames.
/// One host lives at a time; disposing it destroys every object and leaves the engine as new.
/// </summary>
public abstract class Host : IDisposable
{
    bool isDisposed;

    protected Host(string dataFolder, string contentFolder)
    {
        DataFolder = dataFolder;
        ContentFolder = contentFolder;
        Loop.Begin(this);
    }

    public string DataFolder { get; }
    public string ContentFolder { get; }

    public virtual string Language => CultureInfo.InstalledUICulture.Name;
    public virtual DateTimeOffset Now => DateTimeOffset.Now;
    public virtual double Uptime => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>The text that other programs copy and paste.</summary>
    public virtual string Clipboard { get; set; } = "";

    /// <summary>Runs one frame that lasts so many seconds.</summary>
    public void Step(float seconds) => Loop.Step(seconds);

    /// <summary>Tells the game that the player left or came back.</summary>
    public void Pause(bool paused)
    {
        App.RaisePaused(paused);
        Preferences.Save();
    }

    public void LowMemory() => App.RaiseLowMemory();
    public void SoundCardChanged() => App.RaiseSoundCardChanged();

    /// <summary>Everything has been destroyed; the host lets go of what it holds itself.</summary>
    protected virtual void OnEnded() { }

    public virtual void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        Loop.End();
        OnEnded();
        GC.SuppressFinalize(this);
    }
}
