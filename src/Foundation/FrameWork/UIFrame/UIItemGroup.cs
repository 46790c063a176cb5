using MathExtensions;

namespace FrameWork;

/// <summary>
/// A container that hands out copies of its first child. That child is the pattern and never shown; the children after it are
/// handed out before new copies are made.
/// </summary>
public sealed class UIItemGroup : Component
{
    public SceneObject[] ignoreList = [];
    public SceneObject? sourceGo;

    readonly List<SceneObject> childCacheList = [];
    int childCount;
    bool isInited;

    /// <summary>What is copied.</summary>
    public SceneObject? Pattern => sourceGo ?? Owner.Children.FirstOrDefault(child => !ignoreList.Contains(child));

    public SceneObject AddItem()
    {
        TryInit();
        if (childCount == childCacheList.Count) childCacheList.Add(Engine.Templates.Copier.Copy(sourceGo!, Owner));
        SceneObject item = childCacheList[childCount++];
        item.SetActive(true);
        return item;
    }

    public void RemoveItem(int index)
    {
        TryInit();
        SceneObject item = childCacheList[index];
        childCacheList.RemoveAt(index);
        childCacheList.Add(item);
        item.SetActive(false);
        item.SetAsLastSibling();
        childCount--;
    }

    public void ClearAllItem()
    {
        TryInit();
        foreach (SceneObject item in childCacheList) item.SetActive(false);
        childCount = 0;
    }

    protected override void OnCreated() => TryInit();

    void TryInit()
    {
        if (isInited) return;
        sourceGo = Pattern;
        foreach (SceneObject child in Owner.Children)
        {
            if (ignoreList.Contains(child)) continue;
            if (child != sourceGo) childCacheList.Add(child);
            child.SetActive(false);
        }
        isInited = sourceGo != null;
        if (!isInited) DLog.LogError($"[{Name}]UILayoutGroup中没有可用的子物体");
    }
}
