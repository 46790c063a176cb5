using Engine;

namespace Quelto.Plimsa.Analytics;

/// <summary>Counts launches, battles, adverts and days of play on this device. The counters lie in the preferences.</summary>
public sealed class AnalyticsStorageHelper : IAnalyticStorage
{
    const string FirstLaunchKey = "QueltoPlimsa_FirstAppLaunchDate", LaunchesKey = "QueltoPlimsa_AppLaunchCount", GamesKey = "QueltoPlimsa_GameCount";
    const string ActivityDaysKey = "QueltoPlimsa_ActivityDays", LastActiveDayKey = "QueltoPlimsa_LastActiveDay";
    const string InterstitialsKey = "FsCount", VideosKey = "RvCount";

    int daysSinceLastActive;

    public static IAnalyticStorage Instance => Own;

    /// <summary>For the SDK itself, which also notes launches and sessions.</summary>
    internal static AnalyticsStorageHelper Own { get; private set; } = new();

    static int Today => DateOnly.FromDateTime(App.Now.Date).DayNumber;

    public DateTimeOffset? GetFirstAppLaunchDate() =>
        Preferences.Has(FirstLaunchKey) ? DateTimeOffset.FromUnixTimeSeconds(Preferences.GetInt(FirstLaunchKey)).ToOffset(App.Now.Offset) : null;

    public int GetDaysSinceInstall() => GetFirstAppLaunchDate() is { } first ? (App.Now.Date - first.Date).Days : 0;
    public int GetAppLaunchCount() => Preferences.GetInt(LaunchesKey);
    public int GetGameCount() => Preferences.GetInt(GamesKey);
    public void IncrementGameCount() => Preferences.SetInt(GamesKey, GetGameCount() + 1);
    public int GetShowInterstitialCount() => Preferences.GetInt(InterstitialsKey);
    public void IncrementShowInterstitialCount() => Preferences.SetInt(InterstitialsKey, GetShowInterstitialCount() + 1);
    public int GetShowRewardedVideoCount() => Preferences.GetInt(VideosKey);
    public void IncrementShowRewardedVideoCount() => Preferences.SetInt(VideosKey, GetShowRewardedVideoCount() + 1);
    public int GetActivityDays() => Preferences.GetInt(ActivityDaysKey);
    public int GetDaysSinceLastActive() => daysSinceLastActive;

    /// <summary>The program has started. A first launch that lies ahead was seen by a wrong clock, and this one takes its place.</summary>
    internal void NoteLaunch()
    {
        if (GetFirstAppLaunchDate() is not { } first || first > App.Now) Preferences.SetInt(FirstLaunchKey, (int)App.Now.ToUnixTimeSeconds());
        Preferences.SetInt(LaunchesKey, GetAppLaunchCount() + 1);
    }

    /// <summary>A session begins.</summary>
    internal void NoteSession()
    {
        daysSinceLastActive = Math.Max(0, Today - Preferences.GetInt(LastActiveDayKey, Today));
        NoteActivity();
    }

    /// <summary>The player does something. A clock that was set back begins no new day, but the next one counts again.</summary>
    internal void NoteActivity()
    {
        int last = Preferences.GetInt(LastActiveDayKey);
        if (last == Today) return;
        Preferences.SetInt(LastActiveDayKey, Today);
        if (last < Today) Preferences.SetInt(ActivityDaysKey, GetActivityDays() + 1);
    }

    internal static void Reset() => Own = new();
}
