using System.Diagnostics;

namespace Engine;

/// <summary>Runs the game without window, sound card or real time: frames are as long as the caller says. A new one ends the one before.</summary>
public class HeadlessHost : Host
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);
    static HeadlessHost? last;

    readonly List<(LogLevel Level, string Text)> lines = [];
    readonly bool ownsFolder;
    DateTimeOffset now = new(2026, 3, 2, 10, 0, 0, TimeSpan.Zero);
    double uptime;
    string language = "en-US";

    /// <param name="dataFolder">Where saves and preferences go; without one, into an empty folder of its own, which goes with the host.</param>
    /// <param name="contentFolder">Where the content packages lie.</param>
    public HeadlessHost(string? dataFolder = null, string contentFolder = "") : base(EndLast(dataFolder), contentFolder)
    {
        last = this;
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

    public override string Language => language;
    public override DateTimeOffset Now => now;
    public override double Uptime => uptime;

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

    public override void OpenPage(Uri page) => OpenedPages.Add(page);

    /// <summary>What the device speaks, as "de-DE". The game asks at its start.</summary>
    public void SetLanguage(string name) => language = name;

    /// <summary>Moves the device's clock, as a player might; the uptime doesn't follow.</summary>
    public void SetClock(DateTimeOffset time) => now = time;

    /// <summary>Runs frames for so many seconds of game time.</summary>
    public void Run(double seconds, float frame = 1 / 60f)
    {
        for (int left = (int)Math.Ceiling(seconds / frame - 0.001); left > 0; left--) Frame(frame);
    }

    /// <summary>Runs frames until the condition holds; false when the time is up before.</summary>
    public bool RunUntil(Func<bool> condition, double seconds, float frame = 1 / 60f)
    {
        for (double left = seconds; left > 0; left -= frame)
        {
            if (condition()) return true;
            Frame(frame);
        }
        return condition();
    }

    /// <summary>Runs frames until the condition holds, in real time: for what other threads and servers do. False after a minute.</summary>
    public bool WaitFor(Func<bool> condition, float frame = 1 / 60f)
    {
        for (long start = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
        {
            if (Stopwatch.GetElapsedTime(start) > Patience) return false;
            Frame(frame);
        }
        return true;
    }

    /// <summary>Runs frames until all that was started and is awaited by nobody has ended. False after a minute.</summary>
    public bool Settle(float frame = 1 / 60f)
    {
        // What begins with a frame belongs to it.
        Frame(frame);
        return WaitFor(static () => !Loop.HasLooseWork, frame);
    }

    public void Frame(float seconds = 1 / 60f)
    {
        now += TimeSpan.FromSeconds(seconds);
        uptime += seconds;
        Step(seconds);
    }

    void Keep(LogLevel level, string text)
    {
        lock (lines) lines.Add((level, text));
    }
}
