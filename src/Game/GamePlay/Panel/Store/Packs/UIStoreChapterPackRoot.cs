using ConfigData;

namespace GamePlay.Panel;

/// <summary>The packs of passed chapters, one at a time.</summary>
public sealed class UIStoreChapterPackRoot : UIStoreRoot
{
    [Child("UIPartPackItem")] UIPartPackItem packItem = null!;
    [Child] MButton btn_left = null!, btn_right = null!, btnDetail = null!;
    List<ChapterPack.Data> chapterList = [];
    int currentIndex;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChapterPackChanged] = OnChapterPackChanged };

    public override void Awake()
    {
        BindClick(btn_left, () => Turn(-1));
        BindClick(btn_right, () => Turn(1));
        BindClick(btnDetail, () => OpenPanel<UIStoreChapterPack>());
    }

    /// <summary>What the player can buy now.</summary>
    public static List<ChapterPack.Data> GetDisplayChapterList() =>
        ABConfig.chapterPackABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.StoreChapterPack)
            ? ShopManager.GetChapterPack().FindAll(static pack => ShopManager.IsChapterPackUnlock(pack) && !ShopManager.Instance.CheckChapterPack(pack.Id))
            : [];

    public void RefreshList()
    {
        chapterList = GetDisplayChapterList();
        SetActive(chapterList.Count > 0);
        Turn(0);
    }

    void Turn(int step)
    {
        if (chapterList.Count == 0) return;
        currentIndex = Math.Clamp(currentIndex + step, 0, chapterList.Count - 1);
        packItem.Show(chapterList[currentIndex]);
        btn_left.Owner.SetActive(currentIndex > 0);
        btn_right.Owner.SetActive(currentIndex < chapterList.Count - 1);
        btnDetail.Owner.SetActive(chapterList.Count > 1);
    }

    void OnChapterPackChanged(object[] args) => RefreshList();
}
