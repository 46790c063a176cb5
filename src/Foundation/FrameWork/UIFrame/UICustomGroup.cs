/*
 * Keeps a pool of copies for each key and reuses them instead of destroying them. AddItem shows
 * the next free copy, making one only when all are in use, and ClearAllItem hides them and frees
 * them for reuse. Both run TryInit first, so they work even before OnCreated.
 */
using Engine.Templates;
using MathExtensions;

namespace FrameWork;

/// <summary>A container that hands out copies of several patterns by key, shown in the order of the calls.</summary>
public sealed class UICustomGroup : Component
{
    [TemplateRecord]
    public sealed class SourcePair
    {
        public string key = "";
        public SceneObject obj = null!;
    }

    public SceneObject[] ignoreList = [];
    public List<SourcePair> sourceList = [];

    readonly Dictionary<string, Copies> copiesByKey = [];
    bool isInited;

    public SceneObject? AddItem(string key)
    {
        TryInit();
        if (!copiesByKey.TryGetValue(key, out Copies? copies))
        {
            DLog.LogError($"UICustomGroup 不存在这个key[{key}]");
            return null;
        }
        if (copies.InUse == copies.Objects.Count) copies.Objects.Add(Copier.Copy(copies.Source, Owner));
        SceneObject item = copies.Objects[copies.InUse++];
        // A reused copy still has its old place among the children; moving it last keeps the order
        // of the calls.
        item.SetAsLastSibling();
        item.SetActive(true);
        return item;
    }

    public void ClearAllItem()
    {
        TryInit();
        foreach (Copies copies in copiesByKey.Values)
        {
            copies.InUse = 0;
            copies.Objects.ForEach(item => item.SetActive(false));
        }
    }

    protected override void OnCreated() => TryInit();

    /// <summary>Hides the patterns and throws out what else the template has left in the container.</summary>
    void TryInit()
    {
        if (isInited) return;
        isInited = true;
        // Keys must be unique, since Add throws on a duplicate.
        foreach (SourcePair pair in sourceList) copiesByKey.Add(pair.key, new(pair.obj));
        // Backwards, so that a child that leaves the list doesn't shift those still to be visited.
        for (int i = Owner.Children.Count - 1; i >= 0; i--)
        {
            SceneObject child = Owner.Children[i];
            if (ignoreList.Contains(child)) continue;
            if (sourceList.Exists(pair => pair.obj == child)) child.SetActive(false);
            else child.Destroy();
        }
    }

    sealed class Copies(SceneObject source)
    {
        public SceneObject Source { get; } = source;
        public List<SceneObject> Objects { get; } = [];
        /// <summary>
        /// Objects below this index are handed out, the rest are free. With 2 objects and InUse 2,
        /// AddItem makes a third; after a clear the next three calls reuse all three.
        /// </summary>
        public int InUse;
    }
}
