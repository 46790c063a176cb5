using ConfigData;
using Engine.Physics;
using Engine.Tweens;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>What lies round the hero, in a row. Too wide a row overlaps evenly.</summary>
public sealed class UIBattleBagGroundRoot : UIItemBase
{
    const float MAX_SPACING = 30, MIN_SPACING = 10, FullSpacing = 5, MoveTime = 0.3f;

    /// <summary>From left to right.</summary>
    readonly List<UIBattleBagGroundItem> itemList = [];
    readonly Queue<UIBattleBagGroundItem> cacheItemList = new();
    readonly Dictionary<UIBattleBagGroundItem, MapSearchDrop> dropDic = [];
    UIItemGroupLogic<UIBattleBagGroundItem> goGroup = null!;
    UIBattleBagPanel panel = null!;

    public override void Awake() => goGroup = GenItemGroupLogic<UIBattleBagGroundItem>(uiObj!.Get<UIItemGroup>()!);

    public void Init(UIBattleBagPanel panel)
    {
        this.panel = panel;
        Search();
    }

    /// <summary>The finger takes a thing out of the row.</summary>
    public void OnItemOut(UIBattleBagGroundItem item)
    {
        itemList.Remove(item);
        Tween.Kill(item.ItemObj!);
        RefreshPos();
    }

    /// <summary>Takes a thing off the map that has gone into the bag.</summary>
    public void OnItemPlace(UIBattleBagGroundItem item)
    {
        item.ItemObj!.SetParent(uiObj);
        item.SetActive(false);
        if (dropDic.Remove(item, out MapSearchDrop? drop)) drop.Remove();
        cacheItemList.Enqueue(item);
    }

    /// <summary>Puts a thing back into the row, where it was let go.</summary>
    public void OnItemBack(UIBattleBagGroundItem item)
    {
        item.ItemObj!.SetParent(uiObj);
        float x = item.RectTrans.AnchoredPosition.X;
        int index = itemList.FindIndex(other => other.RectTrans.AnchoredPosition.X > x);
        itemList.Insert(index < 0 ? itemList.Count : index, item);
        // Where things overlap, the left one lies on top.
        for (int i = itemList.Count - 1; i >= 0; i--) itemList[i].ItemObj!.SetAsLastSibling();
        RefreshPos();
    }

    /// <summary>Shows a thing that has fallen out of the bag: its view comes from where it lay there.</summary>
    public void OnItemUnPlace(MapSearchDrop? drop, UIBattleBagPlacedItem? placedItem)
    {
        if (drop == null) return;
        UIBattleBagGroundItem item = Add(drop);
        item.ItemObj!.Position = placedItem?.ItemObj?.Position ?? Vector2.Zero;
        RefreshPos();
    }

    /// <summary>Where things of these widths stand in a row round the middle.</summary>
    public static float[] Line(IReadOnlyList<float> widths, float maxWidth)
    {
        float[] middles = new float[widths.Count];
        if (widths.Count == 0) return middles;
        float sum = widths.Sum();
        float spacing = sum >= maxWidth
            ? FullSpacing
            : widths.Count == 1 ? MAX_SPACING : Math.Clamp((maxWidth - sum) / (widths.Count - 1), MIN_SPACING, MAX_SPACING);
        float total = sum + spacing * (widths.Count - 1), ends = (widths[0] + widths[^1]) / 2, factor = 1;
        if (total > maxWidth)
        {
            factor = (maxWidth - ends) / (total - ends);
            total = maxWidth;
        }
        middles[0] = (widths[0] - total) / 2;
        for (int i = 1; i < middles.Length; i++) middles[i] = middles[i - 1] + (spacing + (widths[i - 1] + widths[i]) / 2) * factor;
        return middles;
    }

    void Search()
    {
        Vector2 size = new(Constants.BAG_DROP_SEARCH_AREA.x, Constants.BAG_DROP_SEARCH_AREA.y);
        Vector2 hero = BattleManager.Instance.units.GetPlayerChar()!.GetPosition();
        List<Collider> found = [];
        Space.Overlap(Bounds.Around(hero, size / 2), found, Layers.Mask(Constants.LAYER_COLLIDER_CHECK), triggers: true);
        foreach (Collider collider in found)
        {
            if (collider.Owner.Tag != Constants.TAG_SEARCH_DROP || collider.Owner.GetAbove<MapSearchDrop>() is not { } drop) continue;
            if (BattleMoney.Get(drop.ItemId)!.FlyTo == EBattleMoneyFlyTo.Bag) Add(drop);
        }
        RefreshPos(isInit: true);
    }

    UIBattleBagGroundItem Add(MapSearchDrop drop)
    {
        if (cacheItemList.TryDequeue(out UIBattleBagGroundItem? item))
        {
            item.SetActive(true);
            Tween.Kill(item.ItemObj!);
        }
        else
        {
            item = goGroup.AddItem();
        }
        item.SetData(drop.ItemId, panel, this);
        itemList.Add(item);
        dropDic[item] = drop;
        return item;
    }

    void RefreshPos(bool isInit = false)
    {
        float[] middles = Line([.. itemList.Select(static item => item.Width)], RectTrans.Width);
        for (int i = 0; i < middles.Length; i++)
        {
            Vector2 place = new(middles[i], 0);
            Tween.Kill(itemList[i].ItemObj!);
            if (isInit) itemList[i].RectTrans.AnchoredPosition = place;
            else Tween.MoveAnchored(itemList[i].RectTrans, place, MoveTime);
        }
    }
}
