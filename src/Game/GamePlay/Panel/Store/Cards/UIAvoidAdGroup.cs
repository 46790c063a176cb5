namespace GamePlay.Panel;

/// <summary>The two cards for a game without adverts: for good and for a month.</summary>
public sealed class UIAvoidAdGroup : UIItemBase
{
    [Child] UIVipCardItem avoidAd = null!, avoidAdMonth = null!;

    public void Init()
    {
        avoidAd.Init(EPrivilegeCardType.AvoidAd);
        avoidAdMonth.Init(EPrivilegeCardType.AvoidAdMonth);
    }

    /// <summary>Shows the pair or the first card alone. Who has that for good needs no other.</summary>
    public static void RefreshAvoidShow(UIVipCardItem single, UIAvoidAdGroup pair)
    {
        PurchaseManager purchases = PurchaseManager.Instance;
        bool isPair = purchases.CheckCardOpen(EPrivilegeCardType.AvoidAdMonth)
            || ABConfig.avoidAd3D.Open && !purchases.CheckCardOpen(EPrivilegeCardType.AvoidAd);
        single.SetActive(!isPair);
        pair.SetActive(isPair);
        if (isPair) pair.Init();
        else single.Init(EPrivilegeCardType.AvoidAd);
    }
}
