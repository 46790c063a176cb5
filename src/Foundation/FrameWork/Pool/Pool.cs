using Engine.Templates;

namespace FrameWork;

/// <summary>The parked instances of one template.</summary>
sealed class Pool(string path, EPoolType poolType)
{
    const int MAX_CACHE_PER_POOL = 20;

    /// <summary>The most spare objects that a pool of a battle keeps: a crowd is hit hundreds of times a second, and the pool goes with its battle.</summary>
    const int MAX_CACHE_PER_BATTLE_POOL = 250;

    readonly Queue<SceneObject> caches = new();
    Template? origin;
    SceneObject? cacheRoot;

    public string Path => path;
    public EPoolType PoolType => poolType;
    public double LastUsedTime { get; private set; } = Time.Elapsed;
    public bool IsDisposed { get; private set; }
    public bool LoadFailed { get; private set; }

    public void Init()
    {
        DLog.LogFormat("PoolManager.Init path:{0}", path);
        ResourceManager.Instance.LoadAsset<Template>(path, OnLoaded);
    }

    public void InitAsync(Action callback)
    {
        DLog.LogFormat("PoolManager.InitAsync path:{0}", path);
        ResourceManager.Instance.LoadAssetAsync<Template>(path, template =>
        {
            OnLoaded(template);
            MakeFirst();
            callback();
        });
    }

    /// <summary>The oldest parked instance, or a new one; null while the template is still loading.</summary>
    public SceneObject? Get()
    {
        LastUsedTime = Time.Elapsed;
        if (origin != null) return caches.TryDequeue(out SceneObject? parked) ? parked : origin.Instantiate();
        DLog.LogError("PoolManager 池预制体为空，取用失败 path:" + path);
        return null;
    }

    public void Park(SceneObject go)
    {
        LastUsedTime = Time.Elapsed;
        if (cacheRoot == null || caches.Count >= (PoolType == EPoolType.Battle ? MAX_CACHE_PER_BATTLE_POOL : MAX_CACHE_PER_POOL))
        {
            go.Destroy();
            return;
        }
        go.SetActive(false);
        go.SetParent(cacheRoot, false);
        go.LocalPosition = Vector2.Zero;
        go.LocalScale = Vector2.One;
        caches.Enqueue(go);
    }

    public void TrimCache()
    {
        while (caches.TryDequeue(out SceneObject? go)) go.Destroy();
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        TrimCache();
        cacheRoot?.Destroy();
        if (origin != null && ResourceManager.Instance.Exists()) ResourceManager.Instance.ReleaseAsset(path);
        origin = null;
    }

    /// <summary>Parks an instance that sleeps still. With the first one the engine learns how to make them, which takes longer than a frame.</summary>
    void MakeFirst()
    {
        if (origin == null || cacheRoot == null) return;
        cacheRoot.SetActive(false);
        SceneObject first = origin.Instantiate(cacheRoot);
        first.SetActive(false);
        cacheRoot.SetActive(true);
        caches.Enqueue(first);
    }

    void OnLoaded(Template? template)
    {
        if (template == null)
        {
            LoadFailed = true;
            DLog.LogError("PoolManager 池预制体加载为空 path:" + path);
        }
        else if (IsDisposed)
        {
            ResourceManager.Instance.ReleaseAsset(path);
        }
        else
        {
            origin = template;
            if (PoolManager.Instance.Exists()) cacheRoot = new(template.Name, PoolManager.Instance.Owner);
        }
    }
}
