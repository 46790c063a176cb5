namespace Engine.Assets;

public enum AssetStatus { Loading, Succeeded, Failed }

/// <summary>One holder's claim on an asset. Release it once, when the asset is no longer needed.</summary>
public sealed class AssetHandle
{
    readonly AssetPackage package;
    Action<AssetHandle>? completed;
    bool isReleased;

    internal AssetHandle(AssetPackage package, string path)
    {
        this.package = package;
        Path = path;
    }

    public string Path { get; }
    public AssetStatus Status { get; private set; }
    public object? Asset { get; private set; }

    /// <summary>Called once on the main thread when the load ends; at once when it has ended.</summary>
    public event Action<AssetHandle> Completed
    {
        add
        {
            if (Status == AssetStatus.Loading) completed += value;
            else value(this);
        }
        remove => completed -= value;
    }

    public void Release()
    {
        if (isReleased) return;
        isReleased = true;
        if (Asset != null) package.Release(Path);
    }

    internal void Finish(object? asset)
    {
        Asset = asset;
        if (isReleased && asset != null) package.Release(Path);
        Status = asset == null ? AssetStatus.Failed : AssetStatus.Succeeded;
        Action<AssetHandle>? receivers = completed;
        completed = null;
        foreach (Delegate receiver in receivers?.GetInvocationList() ?? [])
        {
            try { ((Action<AssetHandle>)receiver)(this); }
            catch (Exception exception) { Log.Exception(exception, Path); }
        }
    }
}
