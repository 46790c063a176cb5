using System.Globalization;
using ConfigData;

namespace GamePlay.Panel;

// What heads and frames ask for.
public sealed partial class UIAvatar
{
    /// <param name="condition">The kind, and what it takes where the kind counts something.</param>
    /// <param name="param">What is counted, or the skin that it takes.</param>
    public static UnlockState CheckUnlock(int[] condition, string? param) => condition[0] switch
    {
        1 => UnlockState.YesOrNo(true),
        2 => param is { Length: > 0 }
            ? UnlockState.Count(param.Split(',').Sum(ChapterManager.Instance.GetBossKillCount), condition[1])
            : new(false, 0, condition[1]),
        3 => WithCard(EPrivilegeCardType.StarterPack),
        4 => WithCard(EPrivilegeCardType.LifeTime, EPrivilegeCardType.LifeTimeDiscount),
        // Passes by their ids: first those of the funds for chapters, levels and spent power.
        5 => WithPass(2, 3, 16, 17),
        6 => WithPass(5, 6, 19, 20),
        7 => WithPass(8, 9),
        8 => UnlockState.Count(ChapterManager.Instance.FinishedChapters, condition[1]),
        9 => UnlockState.Count(AccountManager.Instance.PlayDays, condition[1]),
        10 => UnlockState.Count(ChapterManager.Instance.EnemyKillCount, condition[1]),
        11 => UnlockState.Count(SDKManager.CheckSkipAd(AdType.RewardVideo) ? condition[1] : RewardVideoManager.Instance.ViewVideoCount, condition[1]),
        12 => UnlockState.Count(ShopManager.Instance.BoughtChapterPack.Count, condition[1]),
        13 => CheckSkin(int.Parse(param!, CultureInfo.InvariantCulture)),
        _ => UnlockState.YesOrNo(false),
    };

    static UnlockState WithCard(params ReadOnlySpan<EPrivilegeCardType> cards) => AnyOf(cards, PurchaseManager.Instance.CheckCardOpened);
    static UnlockState WithPass(params ReadOnlySpan<int> passes) => AnyOf(passes, PurchaseManager.Instance.CheckPassOpen);

    static UnlockState AnyOf<T>(ReadOnlySpan<T> things, Func<T, bool> hasBought)
    {
        foreach (T thing in things)
            if (hasBought(thing)) return UnlockState.YesOrNo(true);
        return UnlockState.YesOrNo(false);
    }

    static UnlockState CheckSkin(int skin) => UnlockState.YesOrNo(AccountManager.Instance.CheckSkinUnlock(skin), Utils.GetLanguage(SkinSuit.Get(skin)!.Name!));
}
