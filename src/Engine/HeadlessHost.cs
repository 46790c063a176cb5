namespace Engine;

/// <summary>Runs the game without window, sound card or real time: frames are as long as the caller says.</summary>
public class HeadlessHost : Host
{
    DateTimeOffset now = new(2026, 3, 2, 10, 0, 0, TimeSpan.Zero);
    double uptime;
    readonly bool ownsFolder;
    string language = "en-US";

    public HeadlessHost(string dataFolder, string contentFolder = "") : base(dataFolder, contentFolder) => MemorySize = 8192;

    /// <summary>A host with an empty data folder of its own, which goes with it.</summary>
    public HeadlessHost() : this(Directory.CreateTempSubdirectory("kestrune-").FullName) => ownsFolder = true;

    protected override void OnEnded()
    {
        if (ownsFolder) Directory.Delete(DataFolder, true);
    }

    public override string Language => language;
    public override DateTimeOffset Now => now;
    public override double Uptime => uptime;

    /// <summary>The pages that a browser would show.</summary>
    public List<Uri> OpenedPages { get; } = [];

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

    public void Frame(float seconds = 1 / 60f)
    {
        now += TimeSpan.FromSeconds(seconds);
        uptime += seconds;
        Step(seconds);
    }
}
