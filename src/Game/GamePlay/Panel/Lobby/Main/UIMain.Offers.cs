using ConfigData;

namespace GamePlay.Panel;

// What the lobby offers by itself: of all that is due the one whose row says that it comes first. The others wait behind their marks.
public sealed partial class UIMain
{
    /// <summary>The level from which on there are offers: beginners are left in peace.</summary>
    const int FirstLevel = 4;

    /// <summary>The level from which on there are offers for those who have paid already.</summary>
    const int FirstLevelAfterPurchase = 6;

    /// <summary>Something to offer; the smallest sort comes first.</summary>
    readonly record struct Offer(int Sort, string Label, Action Open);

    static ActivityManager Activities => ActivityManager.Instance;
    static PurchaseManager Purchases => PurchaseManager.Instance;
    static ShopManager Shop => ShopManager.Instance;

    /// <summary>Offers are due after the first battle that is given up in a day, the third, the fifth: in between the player is left in peace.</summary>
    static bool HasFailed => Activities.TodayFailCount % 2 == 1
        && AccountManager.Instance.PlayerLv >= (RewardVideoManager.Instance.AnyIAP ? FirstLevelAfterPurchase : FirstLevel);

    static bool HasChapterPacks => ABConfig.chapterPackABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.StoreChapterPack);

    /// <summary>Offers an outfit to whoever lacks it, once in each run of the game.</summary>
    bool ShowSkinGift()
    {
        if (ActivityManager.OpenedDavuvazuriGift || !Activities.IsDavuvazuriGiftOpen
            || AccountManager.Instance.CheckSkinUnlock(ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId))
            return false;
        ActivityManager.OpenedDavuvazuriGift = true;
        _lastAutoPopFrame = Time.Frame;
        OpenPanel<UIDavuvazuriGift>();
        return true;
    }

    void ShowOffer()
    {
        List<Offer> offers = GetOffers();
        if (offers.Count == 0) return;
        Offer chosen = offers.MinBy(static offer => offer.Sort);
        DLog.Log($"[AutoPop] 候选:[{string.Join(", ", offers.Select(static offer => $"{offer.Label}:{offer.Sort}"))}] 弹出:{chosen.Label}");
        _lastAutoPopFrame = Time.Frame;
        chosen.Open();
    }

    List<Offer> GetOffers()
    {
        List<Offer> offers = [];
        List<ChapterPack.Data> newPacks = HasChapterPacks ? Shop.GetChapterPackNewUnlock() : [];
        bool hasGifts = FunctionUnlockMgr.Instance.IsUnlock(EFunction.Gift3D);
        if (HasFailed)
        {
            if (hasGifts && IsNew(EFunction.Gift3D) && Purchases.GetUnBuyGift3DId() is > 0 and int gift)
                offers.Add(new(Gift3D.Get(gift)!.Sort, $"Gift3D({gift})", () => OpenGift(gift)));
            EFunction box = RewardVideoManager.Instance.AnyIAP ? EFunction.CombatSupplyBoxB : EFunction.CombatSupplyBoxA;
            if (IsNew(box) && Activities.IsCombatSupplyBoxOpen(box)) offers.Add(new(GetCombatSupplyBoxSort(box), $"CombatSupplyBox({box})", () =>
            {
                Activities.SetCombatSupplyAutoOpen(box);
                OpenPanel<UICombatSupplyBox>(box);
            }));
            if (HasChapterPacks && IsNew(EFunction.StoreChapterPack) && Shop.GetChapterPackFailRecommend() is { } pack)
            {
                newPacks.RemoveAll(other => other.Id == pack.Id);
                offers.Add(new(pack.Sort, $"ChapterPackFail({pack.Id})", () =>
                {
                    Activities.SetCombatSupplyAutoOpen(EFunction.StoreChapterPack);
                    OpenPack(pack.Id);
                }));
            }
        }
        foreach (ChapterPack.Data pack in newPacks) offers.Add(new(pack.Sort, $"ChapterPackNew({pack.Id})", () => OpenPack(pack.Id)));
        if (hasGifts && Purchases.Gift3D.Count > 0 && !PurchaseManager.OpenedGift3D && Purchases.GetUnlockGift3Ds() is [var first, ..])
        {
            int shown = Purchases.GetUnBuyGift3DId() is > 0 and int left ? left : first.Id;
            offers.Add(new(Gift3D.Get(shown)!.Sort, $"Gift3DStartup({shown})", () => OpenGift(null)));
        }
        return offers;
    }

    /// <summary>A box comes where its packs would on average.</summary>
    public static int GetCombatSupplyBoxSort(EFunction func) =>
        CombatSupplyBox.Get(func) is { Rewards: { Length: > 0 } packs } ? packs.Sum(static id => CombatSupplyBoxReward.Get(id)!.Sort) / packs.Length : 0;

    /// <summary>Not shown since the last battle that was given up.</summary>
    static bool IsNew(EFunction offer) => !Activities.CheckCombatSupplyAutoOpen(offer);

    void OpenGift(int? id)
    {
        if (id != null) Activities.SetCombatSupplyAutoOpen(EFunction.Gift3D);
        OpenPanel<UIGift3D>(id is { } chosen ? [chosen] : []);
    }

    void OpenPack(int id)
    {
        Shop.MarkChapterPackShown(id);
        OpenPanel<UIChapterPack>(id);
    }
}
