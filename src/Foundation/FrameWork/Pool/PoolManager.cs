namespace FrameWork;

/// <summary>
/// Uses objects again instead of making new ones, by the path of their template. Whoever takes an instance places it: it comes
/// as the last one left it, but for position and scale.
/// </summary>
public sealed class PoolManager : SingletonMono<PoolManager>
{
    const float MAIN_POOL_IDLE_DESTROY_SECONDS = 300;
    const float IDLE_CHECK_INTERVAL = 30;

    static readonly Dictionary<string, Pool> battlePoolDic = new(StringComparer.Ordinal);
    static readonly Dictionary<string, Pool> mainPoolDic = new(StringComparer.Ordinal);
    static readonly Dictionary<SceneObject, Pool> createdFromDic = [];
    static readonly Dictionary<SceneObject, ParticleCollector> particleCollectorDic = [];

    float idleCheckTimer;

    /// <param name="path">The template's path.</param>
    /// <param name="poolType">The kind of pool.</param>
    /// <param name="noLoop">Lets the instance's effects run out instead of starting anew.</param>
    public static SceneObject? Get(string path, EPoolType poolType, bool noLoop = false)
    {
        if (PoolsOf(poolType) is not { } pools) return null;
        if (pools.TryGetValue(path, out Pool? pool) && pool.LoadFailed)
        {
            pool.Dispose();
            pools.Remove(path);
            pool = null;
        }
        if (pool == null)
        {
            pool = new(path, poolType);
            pool.Init();
            if (pool.LoadFailed) return null;
            pools[path] = pool;
        }
        if (pool.Get() is not { } go) return null;
        if (poolType == EPoolType.Battle)
        {
            ParticleCollector collector = go.GetOrAdd<ParticleCollector>();
            particleCollectorDic[go] = collector;
            if (noLoop) collector.NoLoop();
        }
        go.SetActive(true);
        createdFromDic.TryAdd(go, pool);
        return go;
    }

    /// <summary>Gives an instance back. Anything else, and one that was given back before, is left alone.</summary>
    public static void Release(SceneObject? go)
    {
        if (go == null || !createdFromDic.Remove(go, out Pool? pool)) return;
        // An instance may come back while the battle is paused: its next user must not find it frozen.
        if (particleCollectorDic.Remove(go, out ParticleCollector? collector)) collector.Resume();
        if (!go.Exists()) return;
        if (pool.IsDisposed) go.Destroy();
        else pool.Park(go);
    }

    /// <summary>Loads templates ahead of their use and calls back once, when the last one has come.</summary>
    public static void PreLoad(List<string> preloadList, Action? callback, EPoolType poolType)
    {
        if (PoolsOf(poolType) is not { } pools) return;
        int all = 0, loaded = 0;
        bool isWalking = true;
        foreach (string path in preloadList)
        {
            if (string.IsNullOrEmpty(path) || pools.ContainsKey(path)) continue;
            all++;
            Pool pool = pools[path] = new(path, poolType);
            pool.InitAsync(() =>
            {
                loaded++;
                DLog.LogFormat("TryAddPool:{0}  [{1}/{2}]", path, loaded, all);
                CheckEnd();
            });
        }
        isWalking = false;
        CheckEnd();

        // Templates that come at once must not end it early.
        void CheckEnd()
        {
            if (!isWalking && loaded == all) callback?.Invoke();
        }
    }

    public static void TrimCache()
    {
        foreach (Pool pool in battlePoolDic.Values) pool.TrimCache();
        foreach (Pool pool in mainPoolDic.Values) pool.TrimCache();
    }

    public static void BattlePause()
    {
        foreach (ParticleCollector collector in particleCollectorDic.Values) collector.Pause();
    }

    public static void BattleResume()
    {
        foreach (ParticleCollector collector in particleCollectorDic.Values) collector.Resume();
    }

    /// <summary>Takes back every instance of the battle and ends its pools.</summary>
    public static void ExitBattle()
    {
        foreach (SceneObject go in createdFromDic.Where(one => one.Value.PoolType == EPoolType.Battle).Select(one => one.Key).ToArray()) Release(go);
        particleCollectorDic.Clear();
        foreach (Pool pool in battlePoolDic.Values) pool.Dispose();
        battlePoolDic.Clear();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Owner.Persist();
    }

    protected override void OnFrame()
    {
        idleCheckTimer += Time.Delta;
        if (idleCheckTimer < IDLE_CHECK_INTERVAL) return;
        idleCheckTimer = 0;
        ForgetDestroyed();
        CleanupIdleMainPools();
    }

    /// <summary>The engine ends: whatever the pools hold goes with its objects.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        battlePoolDic.Clear();
        mainPoolDic.Clear();
        createdFromDic.Clear();
        particleCollectorDic.Clear();
    }

    /// <summary>A screen that closes takes the instances in it along. By their parents they would hold the whole screen.</summary>
    static void ForgetDestroyed()
    {
        // Entries may be removed from a dictionary while one goes through it.
        foreach (SceneObject go in createdFromDic.Keys)
            if (!go.Exists()) Release(go);
    }

    /// <summary>Ends the pools from which nobody has taken anything for long.</summary>
    static void CleanupIdleMainPools()
    {
        foreach ((string path, Pool pool) in mainPoolDic)
        {
            if (Time.Elapsed - pool.LastUsedTime <= MAIN_POOL_IDLE_DESTROY_SECONDS) continue;
            DLog.LogFormat("PoolManager 销毁空闲池:{0}", path);
            pool.Dispose();
            mainPoolDic.Remove(path);
        }
    }

    static Dictionary<string, Pool>? PoolsOf(EPoolType poolType)
    {
        if (poolType == EPoolType.Battle) return battlePoolDic;
        if (poolType == EPoolType.Main) return mainPoolDic;
        DLog.LogError($"找不到正确的缓存池 poolType[{poolType}]");
        return null;
    }
}
