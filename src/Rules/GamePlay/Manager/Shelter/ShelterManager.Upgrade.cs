using ConfigData;

namespace GamePlay.Manager;

// Building takes time, also while the game is closed. The end is only announced: the shelter's screen finishes the level.
public sealed partial class ShelterManager
{
    /// <summary>One countdown for each room that is being built.</summary>
    readonly Dictionary<int, CountDownTimer> upgradeTimerDic = [];

    /// <summary>When each room began to be built; 0 when nothing is built there. What speeds the building up moves its start back.</summary>
    public Dictionary<int, long> ShelterUpgradeStartTime => GetData().shelterUpgradeStartTime;

    /// <summary>Rooms whose running upgrade a video has shortened already.</summary>
    public Dictionary<int, bool> ShelterUpgradeWatchAd => GetData().shelterUpgradeWatchAd;

    /// <summary>The price of the next level.</summary>
    public List<MoneyData> GetShelterUpgradeNeedMoney(int id) =>
        ShelterLv.Get(GetShelterLv(id) + 1) is { } row ? [.. row.MoneyIds.Select((money, i) => new MoneyData(money, row.MoneyNums[i]))] : [];

    public int GetShelterUpgradeNeedTime(int id) => ABConfig.shelterUpTime.Open ? ShelterLv.Get(GetShelterLv(id) + 1)?.Time ?? 0 : 0;

    public long GetShelterUpgradeStartTime(int id) => ShelterUpgradeStartTime.GetValueOrDefault(id);

    /// <summary>Below 0 once it is overdue.</summary>
    public int GetShelterUpgradeRemainTime(int id) =>
        (int)Math.Max(GetShelterUpgradeStartTime(id) + GetShelterUpgradeNeedTime(id) - Utils.GetTime(), int.MinValue);

    public bool HasShelterUpgradeWaitTime(int id) => GetShelterUpgradeStartTime(id) > 0;
    public bool IsShelterUpgradeTimeFinish(int id) => GetShelterUpgradeRemainTime(id) < 1;
    public bool IsShelterUpgradeWatchAd(int id) => ShelterUpgradeWatchAd.GetValueOrDefault(id);

    /// <summary>Takes the price and begins to build.</summary>
    public void ShelterUpgradeStart(int id)
    {
        if (CheckLvMax(id) || HasShelterUpgradeWaitTime(id)) return;
        if (!CanUpgradeByPlayerLv(id))
        {
            DLog.Log("玩家等级不足");
            return;
        }
        if (!MoneyManager.Pay(GetShelterUpgradeNeedMoney(id), ItemTransactionPlacement.shelter))
        {
            DLog.Log("货币不足");
            return;
        }
        if (GetShelterUpgradeNeedTime(id) < 1)
        {
            ShelterUpgradeFinish(id);
            return;
        }
        ShelterUpgradeStartTime[id] = Utils.GetTime();
        ShelterUpgradeWatchAd[id] = false;
        Save();
        MessageCenter.Broadcast(MessageConst.RefreshShelterUpgradeTime, id);
        UpgradeTimerStart(id);
    }

    /// <summary>Takes a share of the time that is left off it, to the next whole second.</summary>
    public void ReduceShelterUpgradeTime(int id, float reduceRatio)
    {
        ShelterUpgradeStartTime[id] = GetShelterUpgradeStartTime(id) - (long)MathF.Ceiling(GetShelterUpgradeRemainTime(id) * reduceRatio);
        ShelterUpgradeWatchAd[id] = true;
        Save();
        UpgradeTimerStart(id);
        MessageCenter.Broadcast(MessageConst.ShelterUpgradeTimeReduce, id);
    }

    /// <summary>The next level is there.</summary>
    public void ShelterUpgradeFinish(int id)
    {
        AudioMgr.Instance?.PlaySound("ui_levleFac");
        int level = ShelterLevel[id] = ShelterLevel.GetValueOrDefault(id) + 1;
        if (GetShelterCurUnlockConfig(id) is { MoneyId: > 0 } && GetShelterGetTime(id) == 0) ShelterGetTime[id] = Utils.GetTime();
        ShelterUpgradeStartTime[id] = 0;
        ShelterUpgradeWatchAd[id] = false;
        UpgradeTimerStop(id, true);
        Save();
        MessageCenter.Broadcast(MessageConst.UIShelterUpgradeFinish, id);
        RedDotMgr.Instance.Refresh(EFunction.Shelter);
        SDKManager.OnUpgrade("shelter", Shelter.Get(id)?.Name, level);
    }

    public void UpgradeTimerStart(int id)
    {
        UpgradeTimerStop(id, true);
        CountDownTimer? countdown = TimerMgr.Instance.StartCountDownTimer(GetShelterUpgradeRemainTime(id), left =>
        {
            if (left > 0) return;
            UpgradeTimerStop(id, false);
            MessageCenter.Broadcast(MessageConst.ShelterUpgradeTimeFinish, id);
        });
        if (countdown != null) upgradeTimerDic[id] = countdown;
    }

    /// <summary>A countdown that has come to its end needs no <paramref name="needDestroy"/>.</summary>
    public void UpgradeTimerStop(int id, bool needDestroy)
    {
        if (upgradeTimerDic.Remove(id, out CountDownTimer? countdown) && needDestroy) countdown.Destroy();
    }

    /// <summary>Some room is being built, or could be.</summary>
    public bool CanShelterUpgrade()
    {
        foreach (int id in Shelter.Keys)
        {
            if (!IsRoomUnlock(id) || CheckLvMax(id) || !CanUpgradeByPlayerLv(id)) continue;
            if (HasShelterUpgradeWaitTime(id) || MoneyManager.Instance.CheckMoney(GetShelterUpgradeNeedMoney(id))) return true;
        }
        return false;
    }

    void StopAllUpgradeTimers()
    {
        foreach (CountDownTimer countdown in upgradeTimerDic.Values) countdown.Destroy();
        upgradeTimerDic.Clear();
    }
}
