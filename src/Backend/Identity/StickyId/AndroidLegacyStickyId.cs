using System.Security.Cryptography;
using System.Text;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Identity.StickyId.Android;

static class StickyIdHash
{
    public static string Sha256Hex(string input) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));
}

/// <summary>Makes the id of older versions out of what the device says it is, always the same.</summary>
sealed class AndroidLegacyStickyIdProvider(AndroidNativeStickyId native) : IStickyIdProvider
{
    string? _cachedId;

    /// <summary>The device had nothing better to offer than the last source, which may change.</summary>
    public bool UsedFallbackSource { get; private set; }

    public string GetStickyId()
    {
        if (_cachedId != null) return _cachedId;
        (string rawId, string source) = native.GetStableStickyId();
        UsedFallbackSource = source == AndroidNativeStickyId.FallbackSource;
        return _cachedId = ComputeHash(PlatformUtils.BundleId, source, rawId);
    }

    public void Reset() => (_cachedId, UsedFallbackSource) = (null, false);

    public static string ComputeHash(string bundleId, string source, string rawId) => StickyIdHash.Sha256Hex($"{bundleId}:{source}:{rawId}");
}

/// <summary>Stores nothing, as the same id can be made again at any time. Only one from the last source may change: that one counts as not stored.</summary>
sealed class AndroidLegacyStickyIdStorage(AndroidLegacyStickyIdProvider provider) : IStickyIdStorage
{
    bool _fallbackReturned, _offMainThreadLogged;

    public bool IsReady()
    {
        if (AppMainThread.IsCurrent) return true;
        if (!_offMainThreadLogged) IdentityLogger.StickyId.Warn("[AndroidLegacyStickyIdStorage] Called off the main thread, where the id is not ready.");
        _offMainThreadLogged = true;
        return false;
    }

    /// <summary>After the last source has answered, the better ones are asked again.</summary>
    public string? Load()
    {
        if (!IsReady()) return null;
        if (_fallbackReturned) provider.Reset();
        _fallbackReturned = false;
        string id = provider.GetStickyId();
        return provider.UsedFallbackSource ? null : id;
    }

    public bool Save(string stickyId)
    {
        if (!IsReady()) return false;
        _fallbackReturned = provider.UsedFallbackSource;
        return !_fallbackReturned;
    }

    public bool Delete()
    {
        _fallbackReturned = false;
        return true;
    }
}
