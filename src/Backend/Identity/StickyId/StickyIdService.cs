namespace Quelto.Identity.StickyId;

/// <summary>Makes an id.</summary>
public interface IStickyIdProvider
{
    /// <summary>The id, which stays until a reset.</summary>
    string GetStickyId();
    void Reset();
}

/// <summary>Keeps an id.</summary>
public interface IStickyIdStorage
{
    bool IsReady();
    string? Load();

    /// <summary>True when it will be there after the next start.</summary>
    bool Save(string stickyId);
    bool Delete();
}

/// <summary>Gives the device's lasting id, by which the backend finds its player again: the one that is stored, or else a new one.</summary>
public sealed class StickyIdService(IStickyIdProvider provider, IStickyIdStorage storage)
{
    /// <summary>Null while the storage isn't ready: an id that is made then would be another player's.</summary>
    public string? GetOrCreate(out bool isPersisted)
    {
        isPersisted = false;
        if (!storage.IsReady()) return null;
        if (storage.Load() is { } stored && !string.IsNullOrWhiteSpace(stored))
        {
            isPersisted = true;
            return stored;
        }
        string id = provider.GetStickyId();
        isPersisted = storage.Save(id);
        return id;
    }

    public bool IsReady() => storage.IsReady();

    public bool Reset()
    {
        provider.Reset();
        return storage.Delete();
    }
}

/// <summary>The device's id and the one that older versions made. Where none of them did, both are the same.</summary>
public sealed class StickyIdWrapper(StickyIdService service, StickyIdService? legacyService)
{
    public string? Get(out bool isPersisted) => service.GetOrCreate(out isPersisted);
    public string? GetLegacy(out bool isPersisted) => (legacyService ?? service).GetOrCreate(out isPersisted);
    public bool IsReady() => service.IsReady();

    /// <summary>False when one of them will come back.</summary>
    public bool Reset() => service.Reset() & (legacyService?.Reset() ?? true);
}
