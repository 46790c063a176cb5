using Engine;
using Quelto.Identity.StickyId;
using Quelto.Plimsa.Analytics;
using UserAuthProvider.Factory;

namespace Quelto.Identity;

/// <inheritdoc cref="IIdentityService"/>
public sealed partial class IdentityService : IIdentityService
{
    const string InstallationIdKey = "identity.installationid", NonStickyIdKey = "identity.nonstickyid";
    const int PollingIntervalMs = 100;

    readonly StickyIdWrapper _stickyIdWrapper;
    readonly UserAuthProviderSelector _selector;
    string? _stickyId, _legacyStickyId;
    bool _stickyIdNotReadyLogged, _stickyIdUnpersistedLogged;

    public IdentityService(UserAuthProviderSelector selector, StickyIdWrapper stickyIdWrapper)
    {
        ArgumentNullException.ThrowIfNull(selector);
        ArgumentNullException.ThrowIfNull(stickyIdWrapper);
        (_selector, _stickyIdWrapper) = (selector, stickyIdWrapper);
        GetQueltoId();
    }

    /// <summary>An id that could not be stored is tried again at each call.</summary>
    public string? GetStickyId()
    {
        if (_stickyId != null) return _stickyId;
        string? id = _stickyIdWrapper.Get(out bool isPersisted);
        if (id == null)
        {
            LogOnce(ref _stickyIdNotReadyLogged,
                "Sticky id unavailable: the backing store is not ready yet. Wait on IsStickyIdReady/GetStickyIdAsync before authenticating.");
            return null;
        }
        _stickyIdNotReadyLogged = false;
        if (isPersisted) (_stickyId, _stickyIdUnpersistedLogged) = (id, false);
        else LogOnce(ref _stickyIdUnpersistedLogged, "Sticky id could not be persisted; using the in-memory id for this session and retrying on every call.");
        return id;
    }

    public async Task<string> GetStickyIdAsync(int timeout, CancellationToken cancellationToken = default)
    {
        using CancellationTokenSource limit = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        limit.CancelAfter(TimeSpan.FromSeconds(timeout));
        while (true)
        {
            limit.Token.ThrowIfCancellationRequested();
            if (IsStickyIdReady() && GetStickyId() is { } id) return id;
            await Task.Delay(PollingIntervalMs, limit.Token);
        }
    }

    public bool IsStickyIdReady() => _stickyIdWrapper.IsReady();

    public string? GetLegacyStickyId()
    {
        if (_legacyStickyId != null) return _legacyStickyId;
        string? id = _stickyIdWrapper.GetLegacy(out bool isPersisted);
        if (isPersisted) _legacyStickyId = id;
        return id;
    }

    public string GetNonStickyId() => GetOrCreate(NonStickyIdKey);
    public string GetQueltoId() => AnalyticsUserIdHelper.GetUserId();
    public string GetInstallationId() => GetOrCreate(InstallationIdKey);
    public void ClearInstallationId() => Preferences.Delete(InstallationIdKey);

    public void ResetLocalData()
    {
        IdentityLogger.Auth.Warn("ResetLocalData: clearing all local identity data.");
        foreach (UserAuthProvider.IUserAuthProvider provider in _selector.GetAllProviders()) provider.ClearCache();
        ClearInstallationId();
        Preferences.Delete(NonStickyIdKey);
        AnalyticsUserIdHelper.Forget();
        ResetStickyId();
        Preferences.Save();
    }

    public void ResetStickyId()
    {
        IdentityLogger.StickyId.Warn("ResetStickyId: rotating the sticky id.");
        if (!_stickyIdWrapper.Reset())
        {
            IdentityLogger.StickyId.Error("[IdentityService] ResetStickyId: the persisted sticky id could NOT be deleted; " +
                "the previous id will be loaded again on the next call.");
        }
        _stickyId = _legacyStickyId = null;
        _stickyIdNotReadyLogged = _stickyIdUnpersistedLogged = false;
    }

    static string GetOrCreate(string key)
    {
        if (Preferences.GetText(key) is { Length: > 0 } known) return known;
        string id = Guid.NewGuid().ToString();
        Preferences.SetText(key, id);
        return id;
    }

    static void LogOnce(ref bool isLogged, string message)
    {
        if (!isLogged) IdentityLogger.StickyId.Error("[IdentityService] " + message);
        isLogged = true;
    }
}
