using ConfigData;

namespace GamePlay.Panel;

/// <summary>All packs of passed chapters.</summary>
public sealed class UIStoreChapterPack : UIPanelBase
{
    [Child("UITop")] UITop goTop = null!;
    [Child] UIItemGroupLogic<UIPartPackItem> ItemGroup = null!;

    public override string PrefabPath => "Store/UIStoreChapterPack";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic =>
        new() { [MessageConst.ChapterPackChanged] = OnChapterPackChanged, [MessageConst.ChangeLanguage] = OnChapterPackChanged };

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem]);
        RefreshList();
    }

    public override void OnClose() { }

    void RefreshList()
    {
        ItemGroup.ClearAllItem();
        foreach (ChapterPack.Data pack in UIStoreChapterPackRoot.GetDisplayChapterList()) ItemGroup.AddItem().Show(pack);
    }

    /// <summary>Whoever has bought the last one is back in the shop.</summary>
    void OnChapterPackChanged(object[] args)
    {
        RefreshList();
        if (ItemGroup.GetItemCount() == 0) CloseSelfPanel();
    }
}
