using ConfigData;

namespace GamePlay.Manager;

// Suits: owned, worn, and what they give.
public sealed partial class AccountManager
{
    const int FirstSkin = 1;

    /// <summary>The ways to a suit that a player doesn't have from the start.</summary>
    public const int SkinByLevel = 1, SkinForMoney = 2, SkinByVideos = 3, SkinByDays = 4;

    /// <summary>Stars by suit; a suit that is missing is locked.</summary>
    public Dictionary<int, int> UnlockSkinStar => GetData().unlockSkinStar;

    /// <summary>The suit that the hero wears. In a record -1 stands for the one whose cards count.</summary>
    public int SkinDressed
    {
        get => GetData().skinDressed == -1 ? SkillDressed : Known(GetData().skinDressed);
        set
        {
            Store(ref GetData().skinDressed, value);
            MessageCenter.Announce(MessageConst.DressSkin);
        }
    }

    /// <summary>The suit whose cards count in battle.</summary>
    public int SkillDressed
    {
        get => Known(GetData().skillDressed);
        set
        {
            Store(ref GetData().skillDressed, value);
            MessageCenter.Announce(MessageConst.DressSkill);
        }
    }

    /// <summary>The suit itself; the first one in place of a suit that only a newer game on the player's other device knows.</summary>
    static int Known(int skinId) => SkinSuit.Exist(skinId) ? skinId : FirstSkin;

    public bool CheckSkinUnlock(int skinId) => UnlockSkinStar.ContainsKey(skinId);
    public int GetSkinUnlockCount() => UnlockSkinStar.Count;

    /// <summary>A locked suit whose condition is met.</summary>
    public bool CheckSkinWaitUnlock(int skinId)
    {
        if (CheckSkinUnlock(skinId)) return false;
        SkinSuit.Data row = SkinSuit.Get(skinId)!;
        return row.UnlockType switch
        {
            SkinByLevel => PlayerLv >= row.UnlockParam,
            SkinForMoney => MoneyManager.Instance.GetMoneyNum(row.UnlockMoney.x) >= row.UnlockMoney.y,
            SkinByVideos => GetSkinProgressCount(skinId) >= row.UnlockParam,
            SkinByDays => PlayDays >= row.UnlockParam,
            _ => false,
        };
    }

    public bool CheckSkinWaitUnlock(List<int> skinIds) => skinIds.Exists(CheckSkinWaitUnlock);

    /// <summary>Owns the suit and puts it on. Whoever calls has asked for its condition and taken its price.</summary>
    public void UnlockSkin(int skinId)
    {
        UnlockSkinStar.TryAdd(skinId, 0);
        SkinDressed = SkillDressed = skinId;
        AudioMgr.Instance?.PlaySound("ui_reward");
        Notice.Say(Utils.GetLanguage("UIFacilityDetail4"));
        MessageCenter.Announce(MessageConst.UnlockSkin);
        RedDotMgr.Instance.Refresh(EFunction.Skin);
    }

    /// <summary>Cards that the suit brings into battle: one more with each star.</summary>
    public int[]? GetSkinLearnIds(int skinId) => GetSkinLearnIds(skinId, GetSkinStar(skinId));

    public static int[]? GetSkinLearnIds(int skinId, int star) =>
        SkinSuit.Get(skinId)?.BattleLearnIds is { Length: > 0 } ids ? ids[..Math.Min(star + 1, ids.Length)] : null;

    public bool OnCheckSkinUnlock()
    {
        foreach (int skin in SkinSuit.Keys)
            if (CheckSkinWaitUnlock(skin) || CheckSkinUpgrade(skin)) return true;
        return false;
    }
}
