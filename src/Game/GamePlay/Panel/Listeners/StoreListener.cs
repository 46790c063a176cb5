namespace GamePlay.Panel;

/// <summary>What the player pays and has paid, and adverts.</summary>
static class StoreListener
{
    public static void Connect()
    {
        MoneyManager.GemsAsked += AskForGems;
        PurchaseManager.Delivered += Thank;
        PurchaseManager.PassDelivered += static () => UIManager.Instance.ClosePanel<UIPassBuy>();
        PurchaseManager.OutfitDelivered += UIDavuvazuriGift.ShowSkin;
        SDKManager.AdvertAnnounced += static (type, letCome) => UIManager.Instance.OpenPanel<UIAdBreak>(new UIAdBreak.OpenData(letCome, type));
        SDKManager.VideosUsedUp += static pay => UIManager.Instance.OpenPanel<UIRvLimit10001>(pay!);
    }

    static void AskForGems(MoneyData price, string goods, Func<bool> pay) => UIToggleBox.CostMoney(price.id, price.num, goods, () =>
    {
        if (!pay()) UITip.NoEnoughMoney(price.id, true);
    });

    static void Thank(string name, bool isRestore)
    {
        if (isRestore) UITopTip.Show(Utils.FormatLanguage("UISetting2", name));
        else UITip.Show(Utils.GetLanguage("UITipScript28"));
    }
}
