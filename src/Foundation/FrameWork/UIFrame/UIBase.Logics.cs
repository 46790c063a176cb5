/*
 * Creates the logics that put item views on groups, lists and grids, and records each in a list
 * for its kind. Views ask for one by key or by component, while marked fields get theirs through
 * GenLogic as the view wakes. DestroyLogics ends them all when __PreDestroy runs, so a logic must
 * pass through Keep or it would outlive its view.
 */
using Engine.UI.Lists;

namespace FrameWork;

// Rows, grids and lists of child views. A logic belongs to the view that made it and ends with it.
public abstract partial class UIBase
{
    readonly List<UIItemGroupLogicBase> __itemGroupLogicList = [];
    readonly List<UICustomGroupLogic> __customGroupLogicList = [];
    readonly List<UILoopScrollLogicBase> __loopScrollLogicList = [];
    readonly List<UISuperGridLogic> __superGridLogicList = [];
    readonly List<UISuperListLogic> __superListLogicList = [];

    /// <summary>
    /// Null when the key is unknown, the part is no scene object or the component isn't on it; the
    /// other lookups by key do the same.
    /// </summary>
    protected UIItemGroupLogic<T>? GenItemGroupLogic<T>(string key) where T : UIItemBase, new() =>
        Part<UIItemGroup>(key) is { } group ? GenItemGroupLogic<T>(group) : null;

    protected UIItemGroupLogic<T> GenItemGroupLogic<T>(UIItemGroup itemGroup) where T : UIItemBase, new() => Keep(__itemGroupLogicList, new UIItemGroupLogic<T>(itemGroup));

    protected UICustomGroupLogic? GenCustomGroupLogic(string key) => Part<UICustomGroup>(key) is { } group ? GenCustomGroupLogic(group) : null;

    protected UICustomGroupLogic GenCustomGroupLogic(UICustomGroup customGroup) => Keep(__customGroupLogicList, new UICustomGroupLogic(customGroup));

    public UILoopScrollLogic<T>? GenLoopLogic<T>(string key) where T : UIItemBase, new() =>
        Part<LoopList>(key) is { } list ? Keep(__loopScrollLogicList, new UILoopScrollLogic<T>(list)) : null;

    protected UISuperGridLogic? GenSuperGridLogic(string key) =>
        Part<GridView>(key) is { } grid ? Keep(__superGridLogicList, new UISuperGridLogic(grid)) : null;

    protected UISuperListLogic? GenSuperListLogic(string key) =>
        Part<ListView>(key) is { } list ? Keep(__superListLogicList, new UISuperListLogic(list)) : null;

    /// <summary>The logic that a marked field wants, on the group or list that it found.</summary>
    IListLogic GenLogic(Type type, object comp) => Activator.CreateInstance(type, comp) switch
    {
        UIItemGroupLogicBase logic => Keep(__itemGroupLogicList, logic),
        UICustomGroupLogic logic => Keep(__customGroupLogicList, logic),
        UILoopScrollLogicBase logic => Keep(__loopScrollLogicList, logic),
        UISuperGridLogic logic => Keep(__superGridLogicList, logic),
        UISuperListLogic logic => Keep(__superListLogicList, logic),
        _ => throw new NotSupportedException($"Views hold no {type.Name}."),
    };

    /// <summary>Takes the items of all groups out of focus, at every depth, and unbinds their dots.</summary>
    internal void DropLogicItems()
    {
        // Only the two group kinds are dropped here; loop lists, grids and super lists keep their
        // items until DestroyLogics. A dropped custom group forgets its items but leaves their
        // objects active, so its later Destroy has none left to hide.
        foreach (UIItemGroupLogicBase logic in __itemGroupLogicList) logic.DropItems();
        foreach (UICustomGroupLogic logic in __customGroupLogicList) logic.DropItems();
    }

    void DestroyLogics()
    {
        // Runs first in __PreDestroy, while uiObj is still set and the child items are alive.
        // Clearing the lists afterwards means a second call ends nothing twice.
        __itemGroupLogicList.ForEach(logic => logic.Destroy());
        __customGroupLogicList.ForEach(logic => logic.Destroy());
        __loopScrollLogicList.ForEach(logic => logic.Destroy());
        __superGridLogicList.ForEach(logic => logic.Destroy());
        __superListLogicList.ForEach(logic => logic.Destroy());
        __itemGroupLogicList.Clear();
        __customGroupLogicList.Clear();
        __loopScrollLogicList.Clear();
        __superGridLogicList.Clear();
        __superListLogicList.Clear();
    }

    T? Part<T>(string key) where T : class => (MComponent.GetObject(key) as SceneObject)?.Get<T>();

    /// <summary>
    /// Two type parameters let a UIItemGroupLogic&lt;T&gt; go into a list of its base class and
    /// still come back as its own type, without a cast.
    /// </summary>
    static T Keep<TBase, T>(List<TBase> list, T logic) where T : TBase
    {
        list.Add(logic);
        return logic;
    }
}
