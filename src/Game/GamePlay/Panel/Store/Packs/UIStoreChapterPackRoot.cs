using ConfigData;

namespace GamePlay.Panel;

/// <summary>The packs of passed chapters, one at a time.</summary>
public sealed class UIStoreChapterPackRoot : UIStoreRoot
{
    [Child("UIPartPackItem")] UIPartPackItem packItem = null!;
    [Child] SceneObject btn_left = null!, btn_right = null!, btnDetail = null!;
    List<ChapterPack.Data> chapterList = [];
    int currentIndex;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChapterPackChanged] = OnChapterPackChanged };

    public override void Awake()
    {
        MComponent.GetComp<MButton>("btn_left", () => Turn(-1));
        MComponent.GetComp<MButton>("btn_right", () => Turn(1));
        MComponent.GetComp<MButton>("btnDetail", () => OpenPanel<UIStoreChapterPack>());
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
        btn_left.SetActive(currentIndex > 0);
        btn_right.SetActive(currentIndex < chapterList.Count - 1);
        btnDetail.SetActive(chapterList.Count > 1);
    }

    void OnChapterPackChanged(object[] args) => RefreshList();
}
