using ConfigData;

namespace GamePlay.Manager;

/// <summary>The rooms of the shelter: what a level costs, how long it takes to build, and what it brings. Times are Unix seconds.</summary>
public sealed partial class ShelterManager : SingletonMgr<ShelterManager, SaveShelterData>, IBaseMgr
{
    /// <summary>The highest level of each room.</summary>
    readonly Dictionary<int, int> ShelterMaxLevel = [];

    /// <summary>By room; a room that was never built is missing.</summary>
    public Dictionary<int, int> ShelterLevel => GetData().shelterLv;

    public void Init()
    {
        timer?.Destroy();
        timer = TimerMgr.Instance.AddLoopTimer(1, CountOnlineTime);
        StopAllUpgradeTimers();
        foreach ((int id, long start) in ShelterUpgradeStartTime)
            if (start > 0) UpgradeTimerStart(id);
        ShelterMaxLevel.Clear();
        foreach ((int id, int lv) in ShelterUnlock.Keys) ShelterMaxLevel[id] = lv;
        Save();
        RedDotMgr.Instance.SetCheckFunc(EFunction.Shelter, () => CanShelterUpgrade() || CanShelterGetReward());
        RedDotMgr.Instance.SetMessage(EFunction.Shelter, MessageConst.CardChange); // the rooms' stores are larger with a card
        RedDotMgr.Instance.SetMessage(EFunction.Shelter, MessageConst.RefreshShelterUpgradeTime);
        RedDotMgr.Instance.SetCheckFunc(EFunction.ShelterConditionReward, CheckCurConditionRewardRedPoint);
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
        MessageCenter.Register(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
    }

    public void OnPassDays() => ResetConditionReward();

    /// <summary>The room's level, as far as this game knows the levels: a newer one on the player's other device may have raised it further.</summary>
    public int GetShelterLv(int id) => Math.Min(ShelterLevel.GetValueOrDefault(id), ShelterMaxLevel.GetValueOrDefault(id, int.MaxValue));

    public bool CheckLvMax(int id) => GetShelterLv(id) >= ShelterMaxLevel.GetValueOrDefault(id);

    public bool CanUpgradeByPlayerLv(int id) => AccountManager.Instance.PlayerLv >= ShelterUnlock.RequireLv(id, GetShelterLv(id));

    /// <summary>The player has reached the level from which he can use the room.</summary>
    public static bool IsRoomUnlock(int id) => AccountManager.Instance.PlayerLv >= ShelterUnlock.RequireLv(id, 0);

    /// <summary>What the room is at its level.</summary>
    public ShelterUnlock.Data? GetShelterCurUnlockConfig(int id) => ShelterUnlock.Get((id, GetShelterLv(id)));

    /// <summary>How many survivors live in the room: some of its levels take one in.</summary>
    public int GetShelterSurvivorNum(int id) =>
        Enumerable.Range(1, GetShelterLv(id)).Count(lv => ShelterLv.Get(lv)?.MoneyIds.Contains((int)MoneyType.Survivor) == true);

    /// <summary>The battle cards that the rooms bring.</summary>
    public List<int> GetUnlockShelterChooseIds()
    {
        List<int> cards = [];
        foreach (int id in ShelterLevel.Keys.Where(Shelter.Exist))
            for (int lv = GetShelterLv(id); lv > 0; lv--)
                if (ShelterUnlock.Get((id, lv)) is { ChooseId: > 0 } row) cards.Add(row.ChooseId);
        return cards;
    }

    /// <summary>What the rooms add to the player's numbers.</summary>
    public CommonProperty GetAllShelterProperty()
    {
        CommonProperty sum = new();
        foreach (int id in Shelter.Keys)
        {
            if (GetShelterCurUnlockConfig(id) is not { } row) continue;
            sum.Atk += row.Atk;
            sum.Hp += row.Hp;
            sum.CritRatio += row.CritRatio;
            sum.Crit += row.Crit;
            sum.fixDoorDelta += row.FixDoor;
            sum.doorHpMaxDelta += row.FixDoor; // the row has one figure for both
            sum.negativeBuffDelta += row.NegativeBuffDelta;
            sum.survivorAtkDelta += row.SurvivorAtkDelta;
            sum.MoneySkillWeight2 += row.MoneySkill2;
            sum.MoneySkillWeight3 += row.MoneySkill3;
            sum.MoneySkillWeight4 += row.MoneySkill4;
            sum.AddSeries(row.SeriesType, row.SeriesDmgDelta);
        }
        return sum;
    }

    /// <summary>For developers: nothing is built any more.</summary>
    public void ResetShelterLv()
    {
        ShelterLevel.Clear();
        ShelterGetTime.Clear();
        ShelterUpgradeStartTime.Clear();
        StopAllUpgradeTimers();
        Save();
    }

    public void Destroy()
    {
        StopAllUpgradeTimers();
        timer?.Destroy();
        timer = null;
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
    }
}
