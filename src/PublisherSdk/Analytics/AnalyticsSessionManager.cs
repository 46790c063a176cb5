using Engine;

namespace Quelto.Plimsa.Analytics;

/// <summary>One stay in the game: its length in seconds without the time away, and its number on this device.</summary>
public sealed class SessionInfo
{
    public string id = "";
    public int length;
    public int count;
}

/// <summary>Begins a session with the program, and another one when the player comes back after a long time.</summary>
public sealed class AnalyticsSessionManager
{
    const string CountKey = "QUELTO_ANALYTICS_SESSION_COUNT", PlaytimeKey = "QUELTO_ANALYTICS_PLAYTIME";
    const double SecondsAwayForNewSession = 1800;

    static AnalyticsSessionManager? instance;

    double changedAt = App.Uptime, hereBefore;
    bool isAway;

    AnalyticsSessionManager()
    {
        App.Paused += OnPaused;
        SessionInfo = Begin();
    }

    public event Action? OnNewSession;

    public static AnalyticsSessionManager Instance => instance ??= new();

    public SessionInfo SessionInfo { get; private set; }

    /// <summary>Seconds that the player has been here since the start, without the time away.</summary>
    internal double SecondsHere => hereBefore + (isAway ? 0 : App.Uptime - changedAt);

    internal static void Reset() => instance = null;

    void OnPaused(bool isPaused)
    {
        // A minimised window can be closed, too.
        if (isPaused == isAway) return;
        isAway = isPaused;
        double passed = App.Uptime - changedAt;
        changedAt = App.Uptime;
        if (isPaused)
        {
            hereBefore += passed;
            SessionInfo.length += (int)passed;
            Preferences.SetInt(PlaytimeKey, Preferences.GetInt(PlaytimeKey) + (int)passed);
        }
        else if (passed >= SecondsAwayForNewSession)
        {
            SessionInfo = Begin();
            OnNewSession?.Invoke();
        }
    }

    static SessionInfo Begin()
    {
        AnalyticsStorageHelper.Own.NoteSession();
        Preferences.SetInt(CountKey, Preferences.GetInt(CountKey) + 1);
        return new() { id = Guid.NewGuid().ToString(), count = Preferences.GetInt(CountKey) };
    }
}
