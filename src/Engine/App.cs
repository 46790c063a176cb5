namespace Engine;

/// <summary>The process as the game sees it. The host raises these events; see <see cref="Host"/>.</summary>
public static class App
{
    static readonly List<Task> LastWork = [];

    /// <summary>True when the player has left the game (window minimised, or about to close), false when he is back.</summary>
    public static event Action<bool>? Paused;

    /// <summary>True when the window gets the player's keys, false when another one does.</summary>
    public static event Action<bool>? Focused;

    /// <summary>
    /// Asked when the player closes the window; the answer false keeps it open this time. Called with true when the system ends the game: that only
    /// tells, and the answer doesn't count.
    /// </summary>
    public static Func<bool, bool>? MayClose { get; set; }

    public static event Action? LowMemory;

    /// <summary>The sound comes from another card than before.</summary>
    public static event Action? SoundCardChanged;

    /// <summary>The game ends after this. Everything is still there, and this is the last chance to save.</summary>
    public static event Action? Quitting;

    /// <summary>All objects are gone. What has outlived them ends now, and leaves nothing for the next game in this process.</summary>
    public static event Action? Ended;

    /// <summary>False while the player works in another window.</summary>
    public static bool IsFocused { get; private set; } = true;

    /// <summary>Where saves and preferences live.</summary>
    public static string DataFolder => Loop.Host.DataFolder;

    /// <summary>Where the content packages lie.</summary>
    public static string ContentFolder => Loop.Host.ContentFolder;

    /// <summary>The memory of the machine, in MB.</summary>
    public static int MemorySize => Loop.Host.MemorySize;

    /// <summary>2 shows everything; below, effects have half of their particles.</summary>
    public static int QualityLevel { get; set; } = 2;

    /// <summary>The local time of the device.</summary>
    public static DateTimeOffset Now => Loop.Host.Now;

    /// <summary>The device's language as a tag, like "pt-BR".</summary>
    public static string Language => Loop.Host.Language;

    /// <summary>Seconds since some fixed moment; goes on while the device sleeps, whatever happens to its clock.</summary>
    public static double Uptime => Loop.Host.Uptime;

    /// <summary>The text that the player copies and pastes, here and in other programs.</summary>
    public static string Clipboard { get => Loop.Host.Clipboard; set => Loop.Host.Clipboard = value; }

    /// <summary>Shows a page in the player's browser. Addresses that are no web pages could start a program: they are refused.</summary>
    public static void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out Uri? page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            Loop.Host.OpenPage(page);
        else Log.Warning($"'{address}' is no web page and is not opened.");
    }

    /// <summary>Gives back the memory that loading has left behind. The game halts for a moment: call it while nothing on the screen moves.</summary>
    public static void CleanUp() => Loop.Host.CleanUp();

    /// <summary>The code with which the process was asked to end; null while it runs on.</summary>
    public static int? ExitCode { get; private set; }

    /// <summary>As if the player pressed the window's cross.</summary>
    public static void AskToClose() => Loop.Host.AskToClose();

    /// <summary>Ends the process after this frame.</summary>
    public static void Quit(int exitCode = 0) => ExitCode ??= exitCode;

    /// <summary>When the player leaves while this work goes on, the game runs on until it is done, for 3 seconds at most.</summary>
    public static void FinishFirst(Task work)
    {
        LastWork.RemoveAll(static one => one.IsCompleted);
        LastWork.Add(work);
    }

    internal static bool HasLastWork => LastWork.Exists(static one => !one.IsCompleted);

    internal static void RaisePaused(bool paused) => Raise(Paused, paused);

    internal static void SetFocused(bool focused)
    {
        if (IsFocused == focused) return;
        IsFocused = focused;
        Raise(Focused, focused);
    }

    internal static void RaiseLowMemory() => Raise(LowMemory);
    internal static void RaiseSoundCardChanged() => Raise(SoundCardChanged);
    internal static void RaiseQuitting() => Raise(Quitting);
    internal static void RaiseEnded() => Raise(Ended);

    internal static void Reset()
    {
        Paused = null;
        Focused = null;
        IsFocused = true;
        MayClose = null;
        QualityLevel = 2;
        LowMemory = null;
        SoundCardChanged = null;
        Quitting = Ended = null;
        ExitCode = null;
        LastWork.Clear();
    }

    static void Raise(Action? receivers)
    {
        foreach (Delegate receiver in receivers?.GetInvocationList() ?? []) Guard((Action)receiver);
    }

    static void Raise(Action<bool>? receivers, bool value)
    {
        foreach (Delegate receiver in receivers?.GetInvocationList() ?? []) Guard(() => ((Action<bool>)receiver)(value));
    }

    static void Guard(Action call)
    {
        try { call(); }
        catch (Exception exception) { Log.Exception(exception); }
    }
}
