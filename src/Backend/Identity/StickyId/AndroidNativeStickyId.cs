namespace Quelto.Identity.StickyId.Android;

/// <summary>What a device can say about itself. The first three may be null or throw.</summary>
public interface INativeIds
{
    byte[]? MediaDrmId { get; }
    string? GsfId { get; }
    string? AndroidId { get; }
    string DeviceId { get; }
}

/// <summary>Takes the best of what the device says about itself.</summary>
sealed class AndroidNativeStickyId(INativeIds device)
{
    public const string FallbackSource = "device";

    public (string RawId, string Source) GetStableStickyId()
    {
        if (Try("MediaDRM ID", () => device.MediaDrmId is { Length: > 0 } id ? Convert.ToHexStringLower(id) : null) is { } drm) return (drm, "mediadrm");
        if (Try("GSF ID", () => device.GsfId) is { } services) return (services, "gsf");
        if (Try("Android ID", () => device.AndroidId) is { } android) return (android, "android");
        IdentityLogger.StickyId.Info("[AndroidNativeStickyId] Using the engine's device identifier as the fallback");
        return (device.DeviceId, FallbackSource);
    }

    static string? Try(string name, Func<string?> read)
    {
        try
        {
            if (read() is not { Length: > 0 } id || id == "null") return null;
            IdentityLogger.StickyId.Info("[AndroidNativeStickyId] Using " + name);
            return id;
        }
        catch (Exception exception)
        {
            IdentityLogger.StickyId.Warn($"[AndroidNativeStickyId] {name} not available: {exception.Message}");
            return null;
        }
    }
}
