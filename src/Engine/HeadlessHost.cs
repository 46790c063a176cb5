using System.Diagnostics;
using System.Runtime.CompilerServices;
using Engine.UI;

namespace Engine;

/// <summary>Runs the game without window, sound card or real time: frames are as long as the caller says. A new one ends the one before.</summary>
public class HeadlessHost : Host
{
    /// <summary>The frames that a wait lasts at least: a busy machine may run no more in its time.</summary>
    const int FewestFrames = 500;

    const int ShownLines = 40, ShownTexts = 8;
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);
    static readonly string? HomeZone = Environment.GetEnvironmentVariable("TZ");
    static HeadlessHost? last;

    /// <summary>The game that has begun the work that is being done.</summary>
    static readonly AsyncLocal<HeadlessHost?> Beginner = new();

    readonly List<(LogLevel Level, string Text)> lines = [];
    readonly bool ownsFolder;
    DateTimeOffset now = new(new DateTime(2026, 3, 2, 10, 0, 0));
    double uptime;
    string language = "en-US";

    /// <param name="dataFolder">Where saves and preferences go; without one, into an empty folder of its own, which goes with the host.</param>
    /// <param name="contentFolder">Where the content packages lie.</param>
    public HeadlessHost(string? dataFolder = null, string contentFolder = "") : base(EndLast(dataFolder), contentFolder)
    {
        last = Beginner.Value = this;
        ownsFolder = dataFolder == null;
        MemorySize = 8192;
        Log.Written += Keep;
    }

    /// <summary>Whoever failed while he set up his game may have left it running.</summary>
    static string EndLast(string? newFolder)
    {
        last?.Dispose();
        return newFolder ?? Directory.CreateTempSubdirectory("kestrune-").FullName;
    }

    protected override void OnEnded()
    {
        last = null;
        if (ownsFolder) Directory.Delete(DataFolder, true);
    }

    /// <summary>False where nobody sees a frame that halts. Tests start so many games that cleaning up takes a third of their time.</summary>
    public static bool CleansUp { get; set; } = true;

    public override string Language => language;
    public override DateTimeOffset Now => now.ToLocalTime();
    public override double Uptime => uptime;

    /// <summary>Width by height of the window that the game takes itself to have; 0 for one that shows the screen alone.</summary>
    public float WindowShape { get; set; }

    /// <summary>The pages that a browser would show.</summary>
    public List<Uri> OpenedPages { get; } = [];

    /// <summary>A copy of all that was logged since the start, by whichever thread.</summary>
    public (LogLevel Level, string Text)[] Lines
    {
        get { lock (lines) return [.. lines]; }
    }

    /// <summary>The errors among the lines.</summary>
    public string[] Errors => Logged(LogLevel.Error);

    public string[] Logged(LogLevel level) => [.. Lines.Where(line => line.Level == level).Select(static line => line.Text)];

    /// <summary>What was logged so far was expected.</summary>
    public void ForgetLines()
    {
        lock (lines) lines.Clear();
    }

    public override void CleanUp()
    {
        if (CleansUp) base.CleanUp();
    }

    public override void OpenPage(Uri page) => OpenedPages.Add(page);

    /// <summary>What the device speaks, as "de-DE". The game asks at its start.</summary>
    public void SetLanguage(string name) => language = name;

    /// <summary>Moves the device's clock, as a player might; the uptime doesn't follow.</summary>
    public void SetClock(DateTimeOffset time) => now = time;

    /// <summary>Moves the machine to another time zone, as "Europe/Berlin", or back to its own. Windows stays where it is.</summary>
    public static void SetZone(string? name = null)
    {
        Environment.SetEnvironmentVariable("TZ", name ?? HomeZone);
        TimeZoneInfo.ClearCachedData();
    }

    /// <summary>Runs frames for so many seconds of game time.</summary>
    public void Run(double seconds, float frame = 1 / 60f)
    {
        for (int left = (int)Math.Ceiling(seconds / frame - 0.001); left > 0; left--) Frame(frame);
    }

    /// <summary>Runs frames until the condition holds. Throws when so many seconds of game time are up before.</summary>
    public void RunUntil(Func<bool> condition, double seconds, float frame = 1 / 60f, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        if (!TryRunUntil(condition, seconds, frame)) throw new TimeoutException(Describe(what, $"{seconds} s of game time"));
    }

    /// <summary>Runs frames until the condition holds, which may or may not happen: false when the time is up before.</summary>
    public bool TryRunUntil(Func<bool> condition, double seconds, float frame = 1 / 60f)
    {
        for (double left = seconds; left > 0; left -= frame)
        {
            if (condition()) return true;
            Frame(frame);
        }
        return condition();
    }

    /// <summary>
    /// Runs frames until the condition holds, in real time: for what other threads and servers do. Throws after a minute, on a busy machine later.
    /// </summary>
    public void WaitFor(Func<bool> condition, float frame = 1 / 60f, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        long start = Stopwatch.GetTimestamp();
        for (int frames = 0; !condition(); frames++)
        {
            if (frames >= FewestFrames && Stopwatch.GetElapsedTime(start) > Patience) throw new TimeoutException(Describe(what, $"{frames} frames"));
            Frame(frame);
            Thread.Sleep(1);
        }
    }

    /// <summary>Runs frames until all that was started and is awaited by nobody has ended.</summary>
    public void Settle(float frame = 1 / 60f)
    {
        // What begins with a frame belongs to it.
        Frame(frame);
        WaitFor(static () => !Loop.HasLooseWork, frame);
    }

    /// <summary>What a failed wait leaves to understand it by: the screens with their texts, the topmost first, all errors and the log's end.</summary>
    string Describe(string what, string time)
    {
        (LogLevel Level, string Text)[] log = Lines;
        return $"""
            Waited in vain for {time}: {what}
            On the screen:
            {string.Join('\n', Canvas.AtWork.OrderByDescending(static canvas => canvas.SortingOrder).Select(static canvas => $"  {canvas.Owner.Name}: {TextsOn(canvas)}"))}
            In the log:
            {string.Join('\n', log.Where((line, i) => line.Level == LogLevel.Error || i >= log.Length - ShownLines).Select(static line => $"  {line.Level}: {line.Text}"))}
            """;
    }

    static string TextsOn(Canvas canvas)
    {
        List<UI.Text> texts = [];
        canvas.Owner.GetAllBelow(texts);
        return string.Join(" | ", texts.Where(static text => text.IsAtWork && text.Content != "").Take(ShownTexts).Select(static text => text.Content));
    }

    public void Frame(float seconds = 1 / 60f)
    {
        now += TimeSpan.FromSeconds(seconds);
        uptime += seconds;
        (int width, int height) = WindowSize(1);
        Screen.Fit(width, height);
        Step(seconds);
    }

    /// <summary>The window in pixels, with a screen that is so many times as large as the logical one.</summary>
    protected (int Width, int Height) WindowSize(float scale)
    {
        int width = (int)(Screen.Width * scale), height = (int)(Screen.Height * scale);
        return (Math.Max(width, (int)(height * WindowShape)), WindowShape > 0 ? Math.Max(height, (int)(width / WindowShape)) : height);
    }

    /// <summary>What a game began that has ended may still fail, as a save into its folder. That says nothing about this one.</summary>
    void Keep(LogLevel level, string text)
    {
        if (Beginner.Value is { } beginner && beginner != this) return;
        lock (lines) lines.Add((level, text));
    }
}
