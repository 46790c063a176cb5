namespace GamePlay.Panel;

/// <summary>Boxes of stones and of pieces to wear, materials, gold, and the packs of passed chapters.</summary>
public sealed class UIStoreResContent : UIStoreContent
{
    /// <summary>Ten draws are ten gains: the shelves are drawn once for all of them.</summary>
    bool hasNewMoney;

    [Child] public UIStoreStoneRoot stoneRoot { get; private set; } = null!;
    [Child] public UIStoreEquipRoot equipRoot { get; private set; } = null!;
    [Child] public UIStoreMaterialRoot materialRoot { get; private set; } = null!;
    [Child] public UIStoreGoldRoot goldRoot { get; private set; } = null!;
    [Child] public UIStoreChapterPackRoot chapterPackRoot { get; private set; } = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnMoneyChanged };

    public override void Refresh()
    {
        base.Refresh();
        RefreshShelves();
        RefreshPacks();
    }

    public void RefreshPacks() => chapterPackRoot.RefreshList();

    public override void Update(float elapseSeconds)
    {
        stoneRoot.Update(elapseSeconds);
        equipRoot.Update(elapseSeconds);
        if (!hasNewMoney) return;
        hasNewMoney = false;
        RefreshShelves();
    }

    protected override void Init()
    {
        goldRoot.Init();
        materialRoot.Init();
        stoneRoot.Init();
        equipRoot.Init();
    }

    void RefreshShelves()
    {
        goldRoot.Refresh();
        materialRoot.Refresh();
        stoneRoot.Refresh();
        equipRoot.Refresh();
    }

    void OnMoneyChanged(object[] args) => hasNewMoney = isInited;
}
