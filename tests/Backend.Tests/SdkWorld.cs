using System.Globalization;
using Engine;
using Quelto.Plimsa.Internal;

namespace Backend.Tests;

/// <summary>A running engine with the publisher's SDK, as the game starts them.</summary>
class SdkWorld : IDisposable
{
    /// <summary>Waits run in real time: the services' own limits are meant for it.</summary>
    protected const float Frame = 0.001f;

    public SdkWorld(HeadlessHost? host = null)
    {
        Host = host ?? new();
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en-US");
        QueltoPlimsaBehaviour.Start(new() { Resources = Resources.GetValueOrDefault, BundleId = "com.kestrune" });
    }

    public HeadlessHost Host { get; }

    /// <summary>All that was logged.</summary>
    public (LogLevel Level, string Text)[] Lines => Host.Lines;

    /// <summary>The documents that ship with the game.</summary>
    public Dictionary<string, string> Resources { get; } = new()
    {
        ["QueltoSettings"] = """{"logVerbosityDebug": "Debug", "logVerbosityRelease": "Debug"}""", ["QueltoVersion"] = """{"Major": 4, "Minor": 12}""",
        ["IdentitySettings"] = "{}", ["CloudStorageSettings"] = """{"_autoSyncOnAuth": false}""",
        ["DailyRewardsSettings"] = "{}", ["BattlePassSettings"] = "{}", ["LavaQuestSettings"] = "{}", ["StreakTournamentSettings"] = "{}",
    };

    public string[] Logged(LogLevel level) => Host.Logged(level);

    public void WaitFor(Func<bool> condition) => Assert.True(Host.WaitFor(condition, Frame), "What was waited for did not come.");

    /// <summary>Runs frames in real time until the task ends, and gives its answer or throws what it threw.</summary>
    public T Await<T>(Task<T> task)
    {
        Finish(task);
        return task.GetAwaiter().GetResult();
    }

    public void Await(Task task)
    {
        Finish(task);
        task.GetAwaiter().GetResult();
    }

    public virtual void Dispose() => Host.Dispose();

    void Finish(Task task)
    {
        Assert.True(Host.WaitFor(() => task.IsCompleted, Frame), "The task did not end.");
    }
}
