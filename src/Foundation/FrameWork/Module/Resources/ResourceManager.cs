using Engine.Assets;

namespace FrameWork;

/// <summary>
/// Loads assets by path from the game's package. Each load that finds the asset counts one holder; it is given back when the
/// last one calls <see cref="ReleaseAsset"/>. Callers that never do keep it for the rest of the run.
/// </summary>
public sealed class ResourceManager : SingletonMono<ResourceManager>
{
    const string PackageName = "DefaultPackage";

    readonly Dictionary<string, ResourceCacheItem> _resourceCache = new(StringComparer.Ordinal);
    readonly Dictionary<string, List<Action<object?>?>> _loadingCallbacks = new(StringComparer.Ordinal);

    /// <summary>Loads within the call. The callback gets null when the asset is missing or of another kind.</summary>
    public void LoadAsset<T>(string assetPath, Action<T?>? callback = null) where T : class
    {
        if (!_resourceCache.TryGetValue(assetPath, out ResourceCacheItem? item))
        {
            AssetHandle? handle = AssetLoader.Default?.Load(assetPath);
            if (handle is not { Status: AssetStatus.Succeeded })
            {
                DLog.LogError("资源加载失败: " + assetPath);
                callback?.Invoke(null);
                return;
            }
            item = new(handle.Asset!, handle, 0);
            _resourceCache.Add(assetPath, item);
        }
        item.RefCount++;
        callback?.Invoke(item.Asset as T);
    }

    /// <summary>Loads beside the game: answers now when the asset is there, and later when it isn't. Requests for one path share one load.</summary>
    public void LoadAssetAsync<T>(string assetPath, Action<T?>? callback = null) where T : class
    {
        if (_resourceCache.TryGetValue(assetPath, out ResourceCacheItem? item))
        {
            item.RefCount++;
            callback?.Invoke(item.Asset as T);
        }
        else Load(assetPath, callback);
    }

    public void ReleaseAsset(string assetPath)
    {
        if (!_resourceCache.TryGetValue(assetPath, out ResourceCacheItem? item) || --item.RefCount > 0) return;
        item.Handle.Release();
        _resourceCache.Remove(assetPath);
    }

    /// <summary>Frees what no handle holds any more.</summary>
    public void UnloadUnusedAsync() => AssetLoader.Find(PackageName)?.UnloadUnused();

    public void Clear()
    {
        foreach (ResourceCacheItem item in _resourceCache.Values) item.Handle.Release();
        _resourceCache.Clear();
    }

    public static bool IsFileExist(string filePath) => Read(filePath, File.Exists) is true;

    public static string? LoadFile(string filePath) => Read(filePath, File.ReadAllText);

    public static byte[]? LoadBytes(string filePath) => Read(filePath, File.ReadAllBytes);

    void Load<T>(string assetPath, Action<T?>? callback) where T : class
    {
        Action<object?>? waiting = callback == null ? null : asset => callback(asset as T);
        if (_loadingCallbacks.TryGetValue(assetPath, out List<Action<object?>?>? callbacks))
        {
            callbacks.Add(waiting);
            return;
        }
        if (AssetLoader.Default is not { IsReady: true } package)
        {
            DLog.LogWarning("资源系统尚未初始化，跳过加载: " + assetPath);
            callback?.Invoke(null);
            return;
        }
        _loadingCallbacks.Add(assetPath, [waiting]);
        package.LoadAsync(assetPath).Completed += OnLoaded;
    }

    void OnLoaded(AssetHandle handle)
    {
        string assetPath = handle.Path;
        _loadingCallbacks.Remove(assetPath, out List<Action<object?>?>? callbacks);
        callbacks ??= [null];
        object? asset = null;
        if (handle.Status != AssetStatus.Succeeded)
        {
            DLog.LogError("资源加载失败: " + assetPath);
        }
        else if (_resourceCache.TryGetValue(assetPath, out ResourceCacheItem? item))
        {
            // A load within a call was quicker: its handle stays.
            handle.Release();
            item.RefCount += callbacks.Count;
            asset = item.Asset;
        }
        else
        {
            asset = handle.Asset!;
            _resourceCache.Add(assetPath, new(asset, handle, callbacks.Count));
        }
        foreach (Action<object?>? callback in callbacks)
        {
            try { callback?.Invoke(asset); }
            catch (Exception exception) { Log.Exception(exception, assetPath); }
        }
    }

    static T? Read<T>(string path, Func<string, T> read)
    {
        try { return read(path); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            DLog.LogError($"loadfile [{path}] failed: [{exception.Message}]");
            return default;
        }
    }
}
