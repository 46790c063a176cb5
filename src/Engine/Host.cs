using System.Globalization;
using Engine.Input;

namespace Engine;

/// <summary>
/// What carries the engine: a window with its loop, or a test. It gives the clocks and folders and steps the frames.
/// One host lives at a time; disposing it destroys every object and leaves the engine as new.
/// </summary>
public abstract class Host : IDisposable
{
    const double SecondsToFinish = 3;

    readonly FolderKeeper keeper;
    bool isDisposed, isClosing;
    double finishBy;

    protected Host(string dataFolder, string contentFolder)
    {
        DataFolder = dataFolder;
        ContentFolder = contentFolder;
        keeper = new(dataFolder);
        try { Loop.Begin(this); }
        catch (Exception)
        {
            keeper.Dispose();
            throw;
        }
    }

    public string DataFolder { get; }
    public string ContentFolder { get; }

    /// <summary>The language of the player's screen, as it is before the game sets one for its own numbers and texts.</summary>
    public virtual string Language { get; } = CultureInfo.CurrentUICulture.Name;

    /// <summary>The memory of the machine, in MB.</summary>
    public int MemorySize { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public virtual DateTimeOffset Now => DateTimeOffset.Now;
    public virtual double Uptime => BootClock.Seconds;

    /// <summary>The text that other programs copy and paste.</summary>
    public virtual string Clipboard { get; set; } = "";

    /// <summary>Shows a web page in the player's browser.</summary>
    public virtual void OpenPage(Uri page) { }

    /// <summary>Gives back the memory that loading has left behind, however long the game halts for it.</summary>
    public virtual void CleanUp() => GC.Collect(2, GCCollectionMode.Aggressive, true, true);

    /// <summary>Runs one frame that lasts so many seconds.</summary>
    public void Step(float seconds) => Loop.Step(seconds);

    /// <summary>Tells the game that the player left or came back.</summary>
    public void Pause(bool paused)
    {
        finishBy = Uptime + SecondsToFinish;
        App.RaisePaused(paused);
        Preferences.Save();
    }

    /// <summary>Tells the game whether its window is the one that the player works in.</summary>
    public void Focus(bool focused)
    {
        if (!focused)
        {
            // The last key may have been the way out, as Alt+Escape is. What the game opens now doesn't hear it.
            Device.TakeKeys();
            Device.LetGo();
        }
        App.SetFocused(focused);
    }

    /// <summary>The player presses the window's cross. The game may want to tell him first what he would lose.</summary>
    public void AskToClose()
    {
        if (App.MayClose?.Invoke(false) != false) Close();
    }

    /// <summary>The system ends the game, as at a shutdown: there is no time for questions.</summary>
    public void CloseAtOnce()
    {
        if (!isClosing) App.MayClose?.Invoke(true);
        Close();
    }

    /// <summary>The player closes the game: it hears that he leaves, and ends once it has finished.</summary>
    public void Close()
    {
        if (isClosing) return;
        isClosing = true;
        Pause(true);
    }

    /// <summary>After the player has left: false while work goes on that the game wants to finish, for 3 seconds at most.</summary>
    public bool HasFinished => !App.HasLastWork || Uptime >= finishBy;

    /// <summary>No further frame should run.</summary>
    public bool IsOver => App.ExitCode != null || isClosing && HasFinished;

    /// <summary>The player has started the game a second time, and the second copy has made way for this one.</summary>
    protected bool WasCalled => keeper.WasCalled();

    public void LowMemory() => App.RaiseLowMemory();
    public void SoundCardChanged() => App.RaiseSoundCardChanged();

    /// <summary>Everything has been destroyed; the host lets go of what it holds itself.</summary>
    protected virtual void OnEnded() { }

    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        Loop.End();
        keeper.Dispose();
        OnEnded();
        GC.SuppressFinalize(this);
    }
}
