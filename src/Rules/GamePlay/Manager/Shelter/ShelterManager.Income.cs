namespace GamePlay.Manager;

// Some rooms earn money by the hour, whether the player is there or not, until their store is full.
public sealed partial class ShelterManager
{
    /// <summary>The rooms that tell the player when their store is full.</summary>
    static readonly int[] EarningRooms = [2, 6];

    public static bool IsEarning(int id) => EarningRooms.Contains(id);

    /// <summary>When each room's income was last claimed; without it a room earns nothing.</summary>
    public Dictionary<int, long> ShelterGetTime => GetData().shelterGetTime;

    public long GetShelterGetTime(int id) => ShelterGetTime.GetValueOrDefault(id);

    public static int GetMaxRewardHours() =>
        (int)(Constants.SHELTER_MAX_HOURS * (1 + (PurchaseManager.Instance.CheckSupremeOpen() ? Constants.SHELTER_MONTH_CARD_MAX_HOUR_RATIO : 0)));

    public static int GetMaxRewardSeconds() => GetMaxRewardHours() * TimeUtils.HOUR_SECOND;

    /// <summary>What a claim would bring now: whole hours alone count.</summary>
    public int GetShelterRoomCanRewardNum(int id)
    {
        if (!IsRoomUnlock(id) || GetShelterGetTime(id) < 1 || GetShelterCurUnlockConfig(id) is not { MoneyId: > 0 } row) return 0;
        return (int)Math.Clamp(Utils.GetTime() - GetShelterGetTime(id), 0, GetMaxRewardSeconds()) / TimeUtils.HOUR_SECOND * row.MoneyNum;
    }

    /// <summary>Pays the income. The hour that has begun starts anew.</summary>
    public void GetShelterRoomReward(int id)
    {
        int num = GetShelterRoomCanRewardNum(id);
        if (num < 1) return;
        ShelterGetTime[id] = Utils.GetTime();
        Save();
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewards(GetShelterCurUnlockConfig(id)!.MoneyId, num), ItemTransactionPlacement.shelter);
        MessageCenter.Broadcast(MessageConst.UIShelterRoomGetReward, id);
        RedDotMgr.Instance.Refresh(EFunction.Shelter);
    }

    /// <summary>A store is full.</summary>
    public bool CanShelterGetReward()
    {
        long now = Utils.GetTime();
        foreach (int id in EarningRooms)
            if (GetShelterLv(id) > 0 && now - GetShelterGetTime(id) >= GetMaxRewardSeconds()) return true;
        return false;
    }
}
