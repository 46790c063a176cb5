/*
 * Connects the managers for money, purchases and adverts to the windows that ask, thank or
 * announce. A price question takes one of two windows by currency, but both lead to the same Pay,
 * which runs the payment only after the player agrees.
 */
namespace GamePlay.Panel;

/// <summary>What the player pays and has paid, and adverts.</summary>
static class StoreListener
{
    public static void Connect()
    {
        MoneyManager.PriceAsked += Ask;
        PurchaseManager.Delivered += Thank;
        PurchaseManager.PassDelivered += static () => UIManager.Instance.ClosePanel<UIPassBuy>();
        PurchaseManager.OutfitDelivered += UIDavuvazuriGift.ShowSkin;
        SDKManager.AdvertAnnounced += static (type, letCome) => UIManager.Instance.OpenPanel<UIAdBreak>(new UIAdBreak.OpenData(letCome, type));
        SDKManager.VideosUsedUp += static pay => UIManager.Instance.OpenPanel<UIRvLimit10001>(pay!);
    }

    /// <summary>Asks the player whether he pays. Questions about gems he can switch off, but not those about all that he has saved.</summary>
    static void Ask(MoneyData price, string goods, Func<bool> pay)
    {
        if (price.id == (int)MoneyType.Gem) UIToggleBox.CostMoney(price.id, price.num, goods, Pay);
        else
        {
            UIMessageBox.Open(new()
            {
                title = Utils.FormatLanguage("UIToggleBox2", price.num, MoneyManager.GetMoneyName(price.id)),
                content = $"<color=#FFD93B>{goods}</color>",
                btnNameList = ["btn_no", "btn_yes"],
                hasPrice = true,
                callback = pressed =>
                {
                    // The box closes whichever button was pressed; only "btn_yes" goes on to pay.
                    UIManager.Instance.ClosePanel<UIMessageBox>();
                    if (pressed == "btn_yes") Pay();
                },
            });
        }

        void Pay()
        {
            // The payment itself tells whether the money sufficed, and false brings up the tip for
            // that currency.
            if (!pay()) UITip.NoEnoughMoney(price.id, true);
        }
    }

    static void Thank(string name, bool isRestore)
    {
        if (isRestore) UITopTip.Show(Utils.FormatLanguage("UISetting2", name));
        else UITip.Show(Utils.GetLanguage("UITipScript28"));
    }
}
