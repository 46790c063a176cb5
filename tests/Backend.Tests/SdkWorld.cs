using Engine;
using Quelto.Plimsa.Internal;

namespace Backend.Tests;

/// <summary>A running engine with the publisher's SDK, as the game starts them.</summary>
class SdkWorld : IDisposable
{
    public SdkWorld(HeadlessHost? host = null)
    {
        Host = host ?? new();
        Log.Written += (level, line) =>
        {
            lock (Lines) Lines.Add((level, line));
        };
        QueltoPlimsaBehaviour.Start(new() { Resources = Resources.GetValueOrDefault, BundleId = "com.kestrune" });
    }

    public HeadlessHost Host { get; }

    /// <summary>All that was logged.</summary>
    public List<(LogLevel Level, string Text)> Lines { get; } = [];

    /// <summary>The documents that ship with the game.</summary>
    public Dictionary<string, string> Resources { get; } = new()
    {
        ["QueltoSettings"] = """{"logVerbosityDebug": "Debug"}""", ["QueltoVersion"] = """{"Major": 4, "Minor": 12}""",
        ["IdentitySettings"] = "{}", ["CloudStorageSettings"] = """{"_autoSyncOnAuth": false}""",
        ["DailyRewardsSettings"] = "{}", ["BattlePassSettings"] = "{}", ["LavaQuestSettings"] = "{}", ["StreakTournamentSettings"] = "{}",
    };

    public string[] Logged(LogLevel level)
    {
        lock (Lines) return [.. Lines.Where(line => line.Level == level).Select(line => line.Text)];
    }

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
        for (int left = 30_000; left > 0 && !task.IsCompleted; left--)
        {
            Host.Frame(0.001f);
            Thread.Sleep(1);
        }
        Assert.True(task.IsCompleted, "The task did not end.");
    }
}
