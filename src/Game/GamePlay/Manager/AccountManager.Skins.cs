/*
 * Works out from the saved account data which suits the player owns, which he wears and what they
 * give him. The star dictionary is also the list of owned suits, so the unlock, upgrade, card and
 * attribute methods all start from it. Costs, conditions and bonuses come from the config tables
 * and are compared with the player's level, days and money. The checks only read; the two setters
 * store a choice and then announce it.
 */
using ConfigData;

namespace GamePlay.Manager;

// Suits: owned, worn, and what they give.
public sealed partial class AccountManager
{
    public const int SKIN_USE_NONE = 0;
    public const int SKIN_USE_HALLOWEEN = 1;

    const int MaxStar = 5;

    /// <summary>Stars by suit; a suit that is missing is locked.</summary>
    public Dictionary<int, int> UnlockSkinStar => GetData().unlockSkinStar;

    /// <summary>The suit that he wears.</summary>
    public int SkinDressed
    {
        // -1 means that no look was chosen: with skinDressed -1 and skillDressed 3 this gives 3,
        // and follows later changes of the battle suit.
        get => GetData().skinDressed == -1 ? SkillDressed : GetData().skinDressed;
        set
        {
            // Stored before the message goes out, so that a listener that reads the property gets
            // the new suit.
            Store(ref GetData().skinDressed, value);
            MessageCenter.Announce(MessageConst.DressSkin);
        }
    }

    /// <summary>The suit whose cards count in battle.</summary>
    public int SkillDressed
    {
        get => GetData().skillDressed;
        set
        {
            Store(ref GetData().skillDressed, value);
            MessageCenter.Announce(MessageConst.DressSkill);
        }
    }

    public bool CheckSkinUnlock(int skinId) => UnlockSkinStar.ContainsKey(skinId);
    public int GetSkinUnlockCount() => UnlockSkinStar.Count;
    /// <summary>
    /// A locked suit gives 0, so ask CheckSkinUnlock about ownership.
    /// </summary>
    public int GetSkinStar(int skinId) => UnlockSkinStar.GetValueOrDefault(skinId);

    /// <summary>A locked suit whose condition is met.</summary>
    public bool CheckSkinWaitUnlock(int skinId)
    {
        if (CheckSkinUnlock(skinId)) return false;
        SkinSuit.Data row = SkinSuit.Get(skinId)!;
        // UnlockType chooses what is compared; only type 2 reads UnlockMoney, with x as the
        // currency and y as the amount. An unknown type stays locked.
        return row.UnlockType switch
        {
            1 => PlayerLv >= row.UnlockParam,
            2 => MoneyManager.Instance.GetMoneyNum(row.UnlockMoney.x) >= row.UnlockMoney.y,
            3 => GetData().skinProgressCount.GetValueOrDefault(skinId) >= row.UnlockParam,
            4 => PlayDays >= row.UnlockParam,
            _ => false,
        };
    }

    /// <summary>The next star can be paid.</summary>
    public bool CheckSkinUpgrade(int skinId) =>
        UnlockSkinStar.TryGetValue(skinId, out int star) && star < MaxStar
        && SkinStar.Get((skinId, star)) is { CostMoney: [Int2 cost, ..] } && MoneyManager.Instance.GetMoneyNum(cost.x) >= cost.y;

    /// <summary>Cards that the suit brings into battle: one more with each star.</summary>
    public int[]? GetSkinLearnIds(int skinId)
    {
        int[] ids = SkinSuit.Get(skinId)?.BattleLearnIds ?? [];
        // With four cards, star 0 gives one, star 2 gives the first three, and star 5 asks for six
        // and gets all four. A locked suit counts as star 0.
        int count = GetSkinStar(skinId) + 1;
        return ids.Length == 0 ? null : count <= ids.Length ? ids[..count] : ids;
    }

    /// <summary>
    /// A suit without an entry gives 0, which equals SKIN_USE_NONE.
    /// </summary>
    public int GetSkinUseType(int skinId) => GetData().skinUseDic.GetValueOrDefault(skinId);
    public bool IsHalloweenSkinUsed(int skinId) => GetSkinUseType(skinId) == SKIN_USE_HALLOWEEN;

    /// <summary>Every owned suit counts, worn or not.</summary>
    public CommonProperty GetAllSkinProperty()
    {
        CommonProperty sum = new();
        foreach ((int skin, int star) in UnlockSkinStar)
        {
            // A star without a config row adds nothing, and the other suits still count.
            if (SkinStar.Get((skin, star)) is not { } row) continue;
            sum.Atk += row.Atk;
            sum.Hp += row.Hp;
            sum.CritRatio += row.CritRatio;
            sum.Crit += row.Crit;
            sum.Speed += row.Speed;
            sum.AddSeries(row.SeriesType, row.SeriesDmgDelta);
        }
        return sum;
    }

    public bool OnCheckSkinUnlock()
    {
        // Stops at the first suit that can be unlocked or given a star.
        foreach (int skin in SkinSuit.Keys)
            if (CheckSkinWaitUnlock(skin) || CheckSkinUpgrade(skin)) return true;
        return false;
    }
}
