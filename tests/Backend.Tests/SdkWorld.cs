using System.Globalization;
using System.Runtime.CompilerServices;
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

    public void WaitFor(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Host.WaitFor(condition, Frame, what);

    /// <summary>Runs frames in real time until the task ends, and gives its answer or throws what it threw.</summary>
    public T Await<T>(Task<T> task, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        WaitFor(() => task.IsCompleted, what);
        return task.GetAwaiter().GetResult();
    }

    public void Await(Task task, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        WaitFor(() => task.IsCompleted, what);
        task.GetAwaiter().GetResult();
    }

    public virtual void Dispose() => Host.Dispose();
}
