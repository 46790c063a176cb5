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
        2 => param is { Length: > 0 } ? UnlockState.Count(param.Split(',').Sum(ChapterManager.Instance.GetBossKillCount), condition[1]) : new(false, 0, condition[1]),
        8 => UnlockState.Count(ChapterManager.Instance.ChapterId - 1, condition[1]),
        9 => UnlockState.Count(AccountManager.Instance.PlayDays, condition[1]),
        10 => UnlockState.Count(ChapterManager.Instance.EnemyKillCount, condition[1]),
        13 => CheckSkin(int.Parse(param!, CultureInfo.InvariantCulture)),
        _ => UnlockState.YesOrNo(false),
    };

    static UnlockState CheckSkin(int skin) => UnlockState.YesOrNo(AccountManager.Instance.CheckSkinUnlock(skin), Utils.GetLanguage(SkinSuit.Get(skin)!.Name!));
}
