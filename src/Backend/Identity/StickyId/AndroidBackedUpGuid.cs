using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Identity.StickyId.Android;

/// <summary>A random id.</summary>
sealed class AndroidBackedUpGuidProvider : IStickyIdProvider
{
    string? _cachedId;

    public string GetStickyId() => _cachedId ??= Guid.NewGuid().ToString();
    public void Reset() => _cachedId = null;
}

/// <summary>Keeps the id where a backup finds it. Only on the main thread; on others it isn't ready.</summary>
/// <param name="open">Opens the preferences; throws as long as they can't be read.</param>
sealed class AndroidBackedUpGuidStorage(Func<IDevicePreferences> open) : IStickyIdStorage
{
    const string StickyIdKey = "identity.stickyid";

    IDevicePreferences? _prefs;
    string? _cached;
    bool _unavailableLogged, _offMainThreadLogged;

    static LogCategory Log => IdentityLogger.StickyId;

    public bool IsReady() => IsOnMainThread() && GetPreferences() != null;

    public string? Load()
    {
        if (_cached != null) return _cached;
        if (!IsOnMainThread() || GetPreferences()?.GetString(StickyIdKey) is not { } id || string.IsNullOrWhiteSpace(id)) return null;
        Log.Info("[AndroidBackedUpGuidStorage] Sticky id present in quelto_identity prefs (restored or local).");
        return _cached = id;
    }

    public bool Save(string stickyId)
    {
        if (!Commit(stickyId, "saved")) return false;
        _cached = stickyId;
        Log.Info("[AndroidBackedUpGuidStorage] Sticky id saved to quelto_identity prefs.");
        return true;
    }

    public bool Delete()
    {
        if (!IsOnMainThread()) return false;
        _cached = null;
        return Commit(null, "deleted");
    }

    bool Commit(string? id, string what)
    {
        if (!IsOnMainThread()) return false;
        IDevicePreferences? preferences = GetPreferences();
        if (preferences?.Commit(StickyIdKey, id) == true) return true;
        string reason = preferences == null ? "SharedPreferences unavailable" : "SharedPreferences.commit() returned false";
        Log.Error($"[AndroidBackedUpGuidStorage] Sticky id NOT {what}: {reason}.");
        return false;
    }

    IDevicePreferences? GetPreferences()
    {
        if (_prefs != null) return _prefs;
        try { _prefs = open(); }
        catch (Exception exception)
        {
            if (!_unavailableLogged) Log.Warn("[AndroidBackedUpGuidStorage] SharedPreferences unavailable: " + exception.Message);
            _unavailableLogged = true;
            return null;
        }
        if (_unavailableLogged) Log.Info("[AndroidBackedUpGuidStorage] SharedPreferences available now.");
        _unavailableLogged = false;
        if (_prefs.AllowsBackup) Log.Info("[AndroidBackedUpGuidStorage] Merged manifest allows backup.");
        else
        {
            Log.Error("[AndroidBackedUpGuidStorage] android:allowBackup is FALSE in the merged manifest: the sticky id will not survive a reinstall or " +
                "device transfer. The identity build post-processor did not take effect (check the launcher manifest and later build callbacks).");
        }
        return _prefs;
    }

    bool IsOnMainThread()
    {
        if (AppMainThread.IsCurrent) return true;
        if (!_offMainThreadLogged) Log.Warn("[AndroidBackedUpGuidStorage] Called off the main thread, where the id is not ready.");
        _offMainThreadLogged = true;
        return false;
    }
}
