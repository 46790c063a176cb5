using System.Globalization;
using Engine;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Internal;

/// <summary>What the backend last said of a version that it wants updated.</summary>
/// <param name="TtlMinutesAtWrite">How long it was meant to count then; null when that wasn't written down.</param>
sealed record UpdateCheckCacheEntry(string Version, UpdateCheckAction Action, string UpdateUrl, DateTime CachedAtUtc, int? TtlMinutesAtWrite)
{
    public double AgeMinutes(TimeProvider clock) => (clock.GetUtcNow().UtcDateTime - CachedAtUtc).TotalMinutes;

    /// <summary>
    /// Whether the answer still counts without asking the backend. The shorter of both limits holds. Below 1 there is no limit, and then only an answer counts
    /// that was written without one. What a wrong clock wrote into the future isn't fresh, or it would lock the game until then.
    /// </summary>
    /// <param name="ttlMinutes">How long an answer is meant to count now.</param>
    /// <param name="clock">Tells the answer's age.</param>
    public bool IsFresh(int ttlMinutes, TimeProvider clock)
    {
        if (TtlMinutesAtWrite is not { } written) return false;
        if (ttlMinutes < 1) return written < 1;
        return AgeMinutes(clock) is >= 0 and var age && age < (written > 0 ? Math.Min(written, ttlMinutes) : ttlMinutes);
    }
}

/// <summary>Keeps in the preferences what the backend last said of this version.</summary>
static class UpdateCheckCache
{
    const string VersionKey = "norvek.update_check.cached_version", UrlKey = "norvek.update_check.cached_url",
        ActionKey = "norvek.update_check.cached_action", AtKey = "norvek.update_check.cached_at", TtlKey = "norvek.update_check.cached_ttl_minutes";

    /// <summary>Null when there is none for this version.</summary>
    public static UpdateCheckCacheEntry? Read(string currentVersion)
    {
        if (currentVersion == "" || Preferences.GetText(VersionKey) != currentVersion) return null;
        UpdateCheckAction action = (UpdateCheckAction)Preferences.GetInt(ActionKey);
        if (action == UpdateCheckAction.None) return null;
        // What this version doesn't know is taken for the strictest answer.
        if (!Enum.IsDefined(action)) action = UpdateCheckAction.Force;
        bool isTime = long.TryParse(Preferences.GetText(AtKey), CultureInfo.InvariantCulture, out long ticks) && ticks >= 0 && ticks <= DateTime.MaxValue.Ticks;
        return new(currentVersion, action, Preferences.GetText(UrlKey), isTime ? new(ticks, DateTimeKind.Utc) : DateTime.MinValue,
            Preferences.Has(TtlKey) ? Preferences.GetInt(TtlKey) : null);
    }

    public static void Write(string version, UpdateCheckResponse answer, int ttlMinutes, DateTime now)
    {
        Preferences.SetText(VersionKey, version);
        Preferences.SetText(UrlKey, answer.UpdateUrl ?? "");
        Preferences.SetInt(ActionKey, (int)answer.Action);
        Preferences.SetText(AtKey, now.Ticks.ToString(CultureInfo.InvariantCulture));
        Preferences.SetInt(TtlKey, Math.Max(0, ttlMinutes));
        Preferences.Save();
    }

    public static void Clear()
    {
        foreach (string key in (string[])[UrlKey, VersionKey, ActionKey, AtKey, TtlKey]) Preferences.Delete(key);
        Preferences.Save();
    }
}

/// <summary>Finds the game's resolver: the one that it has registered, whatever the settings name.</summary>
public static class UpdateCheckResolverProvider
{
    public static IUpdateCheckResolver? Get(INorvekSettings settings) => UpdateCheckResolverRegistry.Resolver;
}
