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

    double changedAt = App.Uptime;

    AnalyticsSessionManager()
    {
        App.Paused += OnPaused;
        SessionInfo = Begin();
    }

    public event Action? OnNewSession;

    public static AnalyticsSessionManager Instance => instance ??= new();

    public SessionInfo SessionInfo { get; private set; }

    internal static void Reset() => instance = null;

    void OnPaused(bool isPaused)
    {
        double passed = App.Uptime - changedAt;
        changedAt = App.Uptime;
        if (isPaused)
        {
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
        AnalyticsStorageHelper.Own.NoteActivity();
        Preferences.SetInt(CountKey, Preferences.GetInt(CountKey) + 1);
        return new() { id = Guid.NewGuid().ToString(), count = Preferences.GetInt(CountKey) };
    }
}
