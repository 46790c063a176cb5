using Engine.Assets;

namespace FrameWork;

/// <summary>A loaded asset, with the one handle that keeps it and the number of its holders.</summary>
public sealed class ResourceCacheItem(object asset, AssetHandle handle, int refCount)
{
    public object Asset { get; } = asset;
    public AssetHandle Handle { get; } = handle;
    public int RefCount { get; set; } = refCount;
}
