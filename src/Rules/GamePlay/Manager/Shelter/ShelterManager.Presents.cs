using ConfigData;

namespace GamePlay.Manager;

// A chain of small presents, anew each day: for time in the game, for a video, or for money.
public sealed partial class ShelterManager
{
    // For what a present is given: the values of its row's type.
    const int ForTime = 0, ForVideo = 1, ForMoney = 2;

    /// <summary>The most seconds of time in the game that aren't on disk yet.</summary>
    const int OnlineSaveSeconds = 30;

    Timer? timer;

    /// <summary>The present that comes next; beyond the last row there is none.</summary>
    public int ConditionRewardId { get => GetData().conditionRewardId; set => Store(ref GetData().conditionRewardId, value); }

    /// <summary>Seconds in the game since the last present.</summary>
    public float OnlineTime
    {
        get => GetData().onlineTime;
        set
        {
            GetData().onlineTime = value;
            if (value % OnlineSaveSeconds == 0) Save();
        }
    }

    public ShelterConditionReward.Data? GetCurShelterConditionReward() =>
        ShelterConditionReward.Exist(ConditionRewardId) ? ShelterConditionReward.Get(ConditionRewardId) : null;

    /// <summary>The present may be taken; a video or money may still be asked for it.</summary>
    public bool CheckCurConditionReward() => GetCurShelterConditionReward() is { Type: ForVideo } || CheckCurConditionRewardRedPoint();

    /// <summary>Whether the present may be taken, for nothing or for money that the player has. One for a video is no news.</summary>
    public bool CheckCurConditionRewardRedPoint() => GetCurShelterConditionReward() switch
    {
        { Type: ForTime } row => OnlineTime >= row.OnlineTime,
        { Type: ForMoney } row => MoneyManager.Instance.CheckMoney(row.CostMoney.x, row.CostMoney.y),
        _ => false,
    };

    /// <summary>Hands the present out. Whoever calls has taken its price or shown its video.</summary>
    public void GetConditionReward()
    {
        if (GetCurShelterConditionReward() is not { } row) return;
        ConditionRewardId++;
        OnlineTime = 0;
        MoneyManager.Instance.Grant(new() { moneyList = [new(row.Reward)] }, ItemTransactionPlacement.shelter_condition_reward);
        RedDotMgr.Instance.Refresh(EFunction.ShelterConditionReward);
        MessageCenter.Broadcast(MessageConst.UIShelterConditionRewardChanged, MessageCenter.NoArgs);
    }

    public void ResetConditionReward()
    {
        ConditionRewardId = 1;
        OnlineTime = 0;
        RedDotMgr.Instance.Refresh(EFunction.ShelterConditionReward);
        MessageCenter.Broadcast(MessageConst.UIShelterConditionRewardChanged, MessageCenter.NoArgs);
    }

    void CountOnlineTime()
    {
        OnlineTime++;
        if (GetCurShelterConditionReward() is { Type: ForTime }) RedDotMgr.Instance.Refresh(EFunction.ShelterConditionReward);
    }

    void OnNewFunctionUnlock(object[] args)
    {
        if (((List<EFunction>)args[0]).Contains(EFunction.ShelterConditionReward)) ResetConditionReward();
    }
}
