using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The pack of a chapter, to be had once the chapter is passed, and only once.</summary>
public sealed class UIPartPackItem : UIItemBase
{
    [Child] Text txt_name = null!, txt_rate = null!, txt_price = null!, txtLock = null!;
    [Child("goCost")] UIPriceItem price = null!;
    [Child] UIImageItem img_bg = null!;
    [Child] UICustomGroupLogic customGroup = null!;
    [Child] SceneObject go_bug = null!;
    [Child] MButton goCost = null!, btnClick = null!;
    ChapterPack.Data pack = null!;

    static ShopManager Shop => ShopManager.Instance;

    public override void Awake()
    {
        BindClick(btnClick, OnBuyBtnClick);
        BindClick(goCost, OnBuyBtnClick);
    }

    public void Show(ChapterPack.Data pack)
    {
        this.pack = pack;
        bool isUnlocked = ShopManager.IsChapterPackUnlock(pack), isBought = isUnlocked && Shop.CheckChapterPack(pack.Id);
        bool isForSale = isUnlocked && !isBought, isForMoney = !string.IsNullOrEmpty(pack.ProductId);
        txt_name.Content = Utils.FormatLanguage(pack.Name!, pack.ChapterId);
        txt_rate.Content = Utils.GetLanguage(pack.Value ?? "");
        txt_rate.Owner.SetActive(isForSale);
        go_bug.SetActive(isBought);
        txtLock.Owner.SetActive(!isUnlocked);
        txtLock.Content = Utils.FormatLanguage("UIchapterPack1", pack.ChapterId);
        btnClick.Owner.SetActive(isForSale && isForMoney);
        price.SetActive(isForSale && !isForMoney);
        if (isForMoney) txt_price.Content = SDKManager.GetLocalizedProductPrice(pack.ProductId!);
        else price.Show(pack.CostId, pack.CostNum);
        img_bg.SetImage(pack.Bg, false);
        ShowGoods();
    }

    public void OnBuyBtnClick()
    {
        if (!IsForSale(pack)) return;
        if (!string.IsNullOrEmpty(pack.ProductId)) SDKManager.Purchase(pack.ProductId);
        else Buy(pack, txt_name.Content);
    }

    static void Buy(ChapterPack.Data pack, string name)
    {
        if (!MoneyManager.Pay(GetPrice, name, ItemTransactionPlacement.chapter_pack, () => Shop.BuyChapterPack(pack, true)))
            UITip.NoEnoughMoney(pack.CostId, true);

        MoneyData? GetPrice() => IsForSale(pack) ? new(pack.CostId, pack.CostNum) : null;
    }

    static bool IsForSale(ChapterPack.Data pack) => ShopManager.IsChapterPackUnlock(pack) && !Shop.CheckChapterPack(pack.Id);

    void ShowGoods()
    {
        customGroup.ClearAllItem();
        for (int i = 0; i < pack.StoneIds.Length; i++)
            customGroup.AddItem<UIStoneItem>("StoneItem")!.SetData(new(pack.StoneIds[i], pack.StoneNums[i]) { isNew = false }, showDetail: true);
        for (int i = 0; i < pack.MoneyIds.Length; i++)
            customGroup.AddItem<UICommonItem>("UICommonItem")!.Show(new(pack.MoneyIds[i], pack.MoneyNums[i]));
    }
}
