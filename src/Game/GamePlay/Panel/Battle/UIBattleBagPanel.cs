using Engine.UI;
using Engine.UI.Layouts;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The bag, to be sorted by dragging, and what lies on the ground nearby. The bag's own state decides; all views follow it.</summary>
public sealed class UIBattleBagPanel : UIPanelBase
{
    [Child] SceneObject goLock = null!, goUnlockHint = null!, goSafe = null!;
    [Child("goCenter")] SceneObject transCenter = null!;
    [Child] UIItemGroupLogic<UIBattleBagGridItem> goGrid = null!;
    [Child("goPreview")] Image imgPreview = null!;
    [Child("goPlaced")] UIBattleBagPlacedRoot goPlacedRoot = null!;
    [Child("goGround")] UIBattleBagGroundRoot goGroundRoot = null!;
    [Child] UINoAdItem btnNoAd = null!;
    PlayerBagState bag = null!;

    /// <summary>What follows a finger. No other finger moves anything meanwhile: with each drop all views stand for other things.</summary>
    UIBattleBagMoneyItem? held;

    public override string PrefabPath => "Battle/Bag/UIBattleBagPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;

    /// <summary>Gives the cells their size and place.</summary>
    [Child("goGrid")] public GridLayout goGridLayout { get; private set; } = null!;
    [Child] MButton btnMask = null!, btnUnlock = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UnlockBag] = RefreshGrid };

    public override void Awake()
    {
        goGridLayout.Columns = Constants.BAG_WIDTH;
        BindClick(btnMask, CloseSelfPanel);
        BindClick(btnUnlock, OnClickUnlock);
    }

    public override void OnOpen(object[] args)
    {
        bag = (PlayerBagState)BattleManager.Instance.units.GetPlayerChar()!.bagState;
        imgPreview.Owner.SetActive(false);
        RefreshGrid(args);
        goPlacedRoot.Init(this, bag);
        goGroundRoot.Init(this);
    }

    public override void OnClose() { }

    /// <summary>A thing follows the finger from now on. False when another one does already.</summary>
    internal bool OnBeginDrag(Vector2 screenPos, UIBattleBagMoneyItem item)
    {
        if (held != null) return false;
        held = item;
        imgPreview.Sprite = item.imgBG.Comp.Sprite;
        imgPreview.Rect.Size = item.imgBG.RectTrans.Size;
        item.ItemObj!.SetParent(transCenter);
        item.layoutElement?.IgnoreLayout = true;
        item.ItemObj.Position = UIRoot.Instance.uiCamera.ScreenToWorld(screenPos);
        return true;
    }

    /// <summary>Shows where the thing would go.</summary>
    internal void OnDrag(Vector2 screenPos, UIBattleBagMoneyItem item)
    {
        if (item != held) return;
        item.ItemObj!.Position = UIRoot.Instance.uiCamera.ScreenToWorld(screenPos);
        Int2 cell = CellUnder(item);
        bool canPlace = Accepts(cell, item);
        if (canPlace) imgPreview.Rect.AnchoredPosition = BagGrid.Middle(goGridLayout, cell, item.config.Width, item.config.Height);
        imgPreview.Owner.SetActive(canPlace);
    }

    internal void OnEndDrag(UIBattleBagGroundItem item)
    {
        if (item != held) return;
        Int2 cell = Drop(item);
        if (Accepts(cell, item))
        {
            goGroundRoot.OnItemPlace(item);
            Place(cell, item, isCounted: false);
            goPlacedRoot.Refresh();
        }
        else
        {
            goGroundRoot.OnItemBack(item);
        }
        RefreshGrid([]);
    }

    internal void OnEndDrag(UIBattleBagPlacedItem item)
    {
        if (item != held) return;
        Int2 cell = Drop(item);
        item.ItemObj!.SetParent(goPlacedRoot.ItemObj);
        if (!Accepts(cell, item))
        {
            (MapSearchDrop? drop, _) = bag.BagUnPlace(item.MainPos, noDrop: false);
            goGroundRoot.OnItemUnPlace(drop, item);
        }
        else if (goPlacedRoot.GetItem(cell) is { } other && other.config.Width == item.config.Width && other.config.Height == item.config.Height)
        {
            // Things of one shape change places.
            bag.SetPlacedMoneyId(item.MainPos, other.config.ID);
            bag.SetPlacedMoneyId(cell, item.config.ID);
            AudioMgr.Instance.PlaySound("fangzhi");
        }
        else
        {
            bag.BagUnPlace(item.MainPos, noDrop: true);
            Place(cell, item, isCounted: true);
        }
        goPlacedRoot.Refresh();
        RefreshGrid([]);
    }

    /// <param name="isCounted">The thing was in the bag already, and has only moved.</param>
    void Place(Int2 cell, UIBattleBagMoneyItem item, bool isCounted)
    {
        foreach ((MapSearchDrop? drop, Int2 pos) in bag.BagPlace(cell, item.config.Width, item.config.Height, item.config.ID, isCounted))
            goGroundRoot.OnItemUnPlace(drop, goPlacedRoot.GetItem(pos));
        AudioMgr.Instance.PlaySound("fangzhi");
    }

    Int2 Drop(UIBattleBagMoneyItem item)
    {
        held = null;
        item.layoutElement?.IgnoreLayout = false;
        imgPreview.Owner.SetActive(false);
        return CellUnder(item);
    }

    Int2 CellUnder(UIBattleBagMoneyItem item) =>
        BagGrid.Cell(goGridLayout, goGridLayout.Owner.ToLocal(item.ItemObj!.Position), item.config.Width, item.config.Height);

    bool Accepts(Int2 cell, UIBattleBagMoneyItem item) => bag.CanPlacedPos(cell.x, cell.y, item.config.Width, item.config.Height, true);

    void RefreshGrid(object[] args)
    {
        goLock.SetActive(!bag.IsAllUnlock);
        btnNoAd.SetActive(!bag.IsAllUnlock);
        if (!bag.IsAllUnlock)
        {
            SDKManager.PreLoadVideoReward(ERewardVideoType.UnlockBag);
            goUnlockHint.SetActive(bag.MoreUnlockCount < bag.BagAddMax);
        }
        bool isSafeEmpty = true;
        goGrid.ClearAllItem();
        for (int y = 0; y < BattleData.BAG_HEIGHT; y++)
        {
            for (int x = 0; x < Constants.BAG_WIDTH; x++)
            {
                GridState cell = bag.gridStateDic[new(x, y)];
                UIBattleBagGridItem view = goGrid.AddItem();
                view.ShowMask(cell.index >= bag.BagUnlockCount);
                view.ShowSafe(cell.IsSafe);
                isSafeEmpty &= !cell.IsSafe || cell.IsEmpty;
            }
        }
        // Says what the safe cells are for, as long as nobody uses them.
        goSafe.SetActive(BattleManager.Instance.battleType == EBattleType.PVP && isSafeEmpty);
    }

    void OnClickUnlock() => SDKManager.ShowRewardVideo(isWatched =>
    {
        if (!isWatched || !BattleManager.Instance.inBattle) return;
        bag.UnlockAllGrid();
        AudioMgr.Instance.PlaySound("ui_reward");
        UITip.Show(Utils.GetLanguage("UIFacilityDetail4"));
    }, ERewardVideoType.UnlockBag);
}
