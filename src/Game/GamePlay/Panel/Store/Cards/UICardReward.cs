namespace GamePlay.Panel;

/// <summary>What a card gives, once or every day.</summary>
static class UICardReward
{
    /// <summary>Gives a day's reward of one card; the others are taken with it.</summary>
    public static void Claim(EPrivilegeCardType card, ItemTransactionPlacement placement, params EPrivilegeCardType[] others)
    {
        PurchaseManager purchases = PurchaseManager.Instance;
        foreach (EPrivilegeCardType taken in (EPrivilegeCardType[])[card, .. others]) purchases.GetPrivilegeCardEveryDayReward(taken);
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewards(PurchaseManager.GetVipCardEveryDayReward(card)), placement);
    }

    /// <summary>A button for a day's reward: grey once it was taken.</summary>
    public static void ShowClaim(MButton button, Engine.UI.Text text, bool canClaim)
    {
        button.Allow(canClaim);
        text.Content = Utils.GetLanguage(canClaim ? "UIGameResult5" : "UIVipCardEveryDayScript2");
    }

    /// <summary>How long a card still lasts, in days, today included: who buys thirty days reads thirty, and one on the last.</summary>
    public static string DaysLeft(string key, EPrivilegeCardType card)
    {
        double days = (PurchaseManager.Instance.Cards[card].endTime - Utils.GetTime()) / (double)TimeUtils.DAY_SECOND;
        return Utils.FormatLanguage(key, Utils.FormatRemainTime(TimeSpan.FromDays(Math.Ceiling(Math.Max(days, 0)))));
    }
}
