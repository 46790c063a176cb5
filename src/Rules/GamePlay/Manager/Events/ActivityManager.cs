namespace GamePlay.Manager;

/// <summary>Offers that come and go: weapon supplies, combat supplies and the skin gift.</summary>
public sealed partial class ActivityManager : SingletonMgr<ActivityManager, ServerActivityData>, IBaseMgr
{
    /// <summary>The gifts of the player's choice can be had now.</summary>
    public static bool IsCustomOpen => LimitedTimeActivityManager.Instance.GetActivityOpenStatus(EFunction.CustomFund);

    /// <summary>The player has just come to the lobby, by starting the game or with what he had won in a battle.</summary>
    bool isOnWayHome = true;

    public void Init()
    {
        RedDotMgr dots = RedDotMgr.Instance;
        dots.SetCheckFunc(EFunction.WeaponSupply, HasWeaponSupplyRed);
        dots.SetCheckFunc(EFunction.CustomFund, static () => IsCustomOpen && ShopManager.HasFreeActivityGift(EFunction.CustomFund));
        dots.SetMessage(EFunction.CustomFund, MessageConst.ActivityGiftDataChanged);
        dots.SetMessage(EFunction.CustomFund, MessageConst.LimitedTimeActivityRefresh);
        SDKManager.AddPurchaseDelegate(OnCombatSupplyBox);
        ShortenSkinGift();
        StopListening();
        MessageCenter.Register(MessageConst.UIPlayerLvUp, OnPlayerLvUp);
        MessageCenter.Register(MessageConst.BattleInited, OnBattleInited);
        MessageCenter.Register(MessageConst.BattleGetReward, OnBattleGetReward);
        MessageCenter.Register(MessageConst.BattleGiveUp, OnBattleGiveUp);
        MessageCenter.Register(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
    }

    public void OnPassDays(int passDays)
    {
        ForgetCombatSupplies();
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.WeaponSupply)) PassSupplyDay();
        Save();
    }

    /// <summary>Gifts of the player's choice come anew.</summary>
    public static void ReOpenCustomGift() => ShopManager.Instance.ClearActivityGiftCustomData();

    /// <summary>True once for each time that the player comes to the lobby, but never after a defeat: then something may be offered to him.</summary>
    public bool TakeWayHome()
    {
        bool isNew = isOnWayHome;
        isOnWayHome = false;
        return isNew;
    }

    public void Destroy() => StopListening();

    void OnBattleInited(object[] args) => isOnWayHome = false;
    void OnBattleGetReward(object[] args) => isOnWayHome = true;

    void StopListening()
    {
        MessageCenter.UnRegister(MessageConst.UIPlayerLvUp, OnPlayerLvUp);
        MessageCenter.UnRegister(MessageConst.BattleInited, OnBattleInited);
        MessageCenter.UnRegister(MessageConst.BattleGetReward, OnBattleGetReward);
        MessageCenter.UnRegister(MessageConst.BattleGiveUp, OnBattleGiveUp);
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
    }
}
