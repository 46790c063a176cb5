namespace GamePlay.Panel;

/// <summary>What the player has paid, and adverts.</summary>
static class StoreListener
{
    public static void Connect()
    {
        PurchaseManager.Delivered += Thank;
        PurchaseManager.PassDelivered += static () => UIManager.Instance.ClosePanel<UIPassBuy>();
        PurchaseManager.OutfitDelivered += UIDavuvazuriGift.ShowSkin;
        SDKManager.AdvertAnnounced += static (type, letCome) => UIManager.Instance.OpenPanel<UIAdBreak>(new UIAdBreak.OpenData(letCome, type));
        SDKManager.VideosUsedUp += static pay => UIManager.Instance.OpenPanel<UIRvLimit10001>(pay!);
    }

    static void Thank(string name, bool isRestore)
    {
        if (isRestore) UITopTip.Show(Utils.FormatLanguage("UISetting2", name));
        else UITip.Show(Utils.GetLanguage("UITipScript28"));
    }
}
