using Engine;
using Quelto.Identity;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal;

/// <summary>
/// Takes a device from the id that older versions made of its hardware to the sticky id, which is made once and kept. That transition happens once, too; how
/// far it is lies in the preferences.
/// </summary>
public sealed class StickyIdDeviceMigrator : ILegacyDeviceMigrator
{
    public const int MaxUnlinkAttempts = 5;

    const string MigratedStickyIdKey = "norvek.sticky_id.migrated_to", TransitionArmedKey = "norvek.sticky_id.transition_armed",
        LegacyIdOverrideKey = "norvek.sticky_id.legacy_override", UnlinkPendingKey = "norvek.sticky_id.unlink_pending",
        UnlinkPendingUserKey = "norvek.sticky_id.unlink_pending_user", UnlinkPendingAttemptsKey = "norvek.sticky_id.unlink_pending_attempts",
        UnlinkAbandonedKey = "norvek.sticky_id.unlink_abandoned";

    readonly IIdentityService _identityService;
    readonly INorvekSettings _settings;

    public StickyIdDeviceMigrator(IIdentityService identityService, INorvekSettings settings)
    {
        ArgumentNullException.ThrowIfNull(identityService);
        ArgumentNullException.ThrowIfNull(settings);
        (_identityService, _settings) = (identityService, settings);
    }

    /// <summary>
    /// The device's id when a launch found a session while the transition was open: this device has a player to take over, even if a later launch finds none.
    /// </summary>
    public static string? TransitionArmedFor => Read(TransitionArmedKey);

    /// <summary>The device's id for which the transition is over.</summary>
    public static string? MigratedTo => Read(MigratedStickyIdKey);

    /// <summary>The old id that has yet to be taken off the account of <see cref="PendingUnlinkUserId"/>.</summary>
    public static string? PendingUnlinkLegacyId => Read(UnlinkPendingKey);

    public static string? PendingUnlinkUserId => Read(UnlinkPendingUserKey);

    /// <summary>An old id that could not be taken off its account.</summary>
    public static string? AbandonedUnlink => Read(UnlinkAbandonedKey);

    public bool IsMigrationComplete => MigratedTo is { } known && known == CurrentDeviceId || GetLegacyDeviceId() == null;

    static LogCategory Log => NorvekLogger.Auth;
    string CurrentDeviceId => _identityService.GetDeviceId(_settings) ?? "";
    bool IsOpen => Read(LegacyIdOverrideKey) == null && !IsMigrationComplete;

    public void SetMigrationComplete(bool complete)
    {
        if (complete)
        {
            if (CurrentDeviceId is not { Length: > 0 } id)
            {
                Log.Warn("Sticky-id transition: cannot record completion, the current sticky id is not available yet.");
                return;
            }
            Preferences.SetText(MigratedStickyIdKey, id);
            Preferences.Delete(TransitionArmedKey);
        }
        else Preferences.Delete(MigratedStickyIdKey);
        Preferences.Save();
    }

    public string? GetLegacyDeviceId()
    {
        if (Read(LegacyIdOverrideKey) is { } chosen) return chosen;
        string? id = _identityService.GetLegacyDeviceId(_settings);
        return string.IsNullOrEmpty(id) || id == CurrentDeviceId ? null : id;
    }

    public void SetLegacyDeviceId(string? deviceId)
    {
        Write(LegacyIdOverrideKey, deviceId);
        Preferences.Save();
    }

    /// <summary>Two accounts of which neither is known to be the player's never become one.</summary>
    public Task<LegacyMigrationChoice> ResolveConflictAsync(LegacyAccountConflict conflict, CancellationToken cancellationToken) =>
        Task.FromResult(LegacyMigrationChoice.Abort);

    public void OnMigrationFinished(LegacyMigrationResult result)
    {
        if (result == LegacyMigrationResult.Aborted)
        {
            Log.Info("Sticky-id transition declined: the account reached through the legacy sticky id is not provably this player's. " +
                "Recording the current sticky id as migrated; nothing was merged.");
        }
        if (result is LegacyMigrationResult.Migrated or LegacyMigrationResult.AlreadyMigrated or LegacyMigrationResult.Aborted) SetMigrationComplete(true);
    }

    /// <summary>A fresh installation has nobody to take over, unless an earlier launch had a session.</summary>
    public void NoteLaunch(bool hasStoredSession)
    {
        if (!IsOpen) return;
        bool isArmed = TransitionArmedFor is { } armed && armed == CurrentDeviceId;
        if (hasStoredSession)
        {
            if (isArmed) return;
            Write(TransitionArmedKey, CurrentDeviceId);
            Preferences.Save();
        }
        else if (isArmed)
        {
            Log.Info("No stored Norvek session, but the sticky-id transition was armed by an earlier launch that had one; " +
                "keeping it pending so the legacy sticky id is still tried.");
        }
        else
        {
            SetMigrationComplete(true);
            Log.Info("No stored Norvek session on this install, so there is nothing to recover through the legacy sticky id. " +
                "Recording the current sticky id as migrated; the legacy id is never tried.");
        }
    }

    public void NoteLogout()
    {
        if (!IsOpen) return;
        SetMigrationComplete(true);
        Log.Info("Logout while the sticky-id transition was pending: recording the current sticky id as migrated " +
            "so the legacy sticky id cannot recover the account the player just left.");
    }

    public static void NotePendingUnlink(string? legacyDeviceId, string? userId)
    {
        if (string.IsNullOrEmpty(legacyDeviceId)) return;
        ForgetPendingUnlink();
        Write(UnlinkPendingKey, legacyDeviceId);
        Write(UnlinkPendingUserKey, userId);
        Preferences.Delete(UnlinkAbandonedKey);
        Preferences.Save();
    }

    /// <summary>Gives the new count.</summary>
    public static int IncrementUnlinkAttempts()
    {
        int attempts = Preferences.GetInt(UnlinkPendingAttemptsKey) + 1;
        Preferences.SetInt(UnlinkPendingAttemptsKey, attempts);
        Preferences.Save();
        return attempts;
    }

    public static void ClearPendingUnlink()
    {
        ForgetPendingUnlink();
        Preferences.Save();
    }

    public static void AbandonPendingUnlink()
    {
        if (PendingUnlinkLegacyId is { } id) Write(UnlinkAbandonedKey, id);
        ClearPendingUnlink();
    }

    /// <summary>False when nothing waited for that account.</summary>
    public static bool ClearPendingUnlinkForDeletedAccount(string? deletedUserId)
    {
        if (PendingUnlinkLegacyId == null || string.IsNullOrEmpty(deletedUserId) || PendingUnlinkUserId != deletedUserId) return false;
        ClearPendingUnlink();
        return true;
    }

    static void ForgetPendingUnlink()
    {
        foreach (string key in (string[])[UnlinkPendingKey, UnlinkPendingUserKey, UnlinkPendingAttemptsKey]) Preferences.Delete(key);
    }

    static string? Read(string key) => Preferences.GetText(key) is { Length: > 0 } text ? text : null;

    static void Write(string key, string? text)
    {
        if (string.IsNullOrEmpty(text)) Preferences.Delete(key);
        else Preferences.SetText(key, text);
    }
}
