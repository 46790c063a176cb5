namespace GamePlay.Manager;

/// <summary>Offers that come and go: weapon supplies, combat supplies and the skin gift.</summary>
public sealed partial class ActivityManager : SingletonMgr<ActivityManager, ServerActivityData>, IBaseMgr
{
    /// <summary>The fund that comes some days after the installation.</summary>
    public bool IsCustomOpen => false;

    public long DavuvazuriGiftEndTime => GetData().davuvazuriGiftEndTime;
    public bool DavuvazuriGiftBuy => GetData().davuvazuriGiftBuy;

    /// <summary>Battles given up today.</summary>
    public int TodayFailCount => GetData().todayFailCount;

    public void Init()
    {
        RedDotMgr.Instance.SetCheckFunc(EFunction.WeaponSupply, HasWeaponSupplyRed);
        MessageCenter.Register(MessageConst.BattleGiveUp, OnBattleGiveUp);
    }

    public void OnPassDays(int passDays)
    {
        ServerActivityData data = GetData();
        data.todayFailCount = 0;
        data.combatSupplyEndTime.Clear();
        data.combatSupplyData.Clear();
        data.combatSupplyCustomData.Clear();
        data.combatSupplyAutoOpen.Clear();
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.WeaponSupply)) PassSupplyDay();
        Save();
    }

    public bool IsCombatSupplyBoxOpen(EFunction func) => false;

    /// <summary>In Unix seconds.</summary>
    public long GetCombatSupplyBoxEndTime(EFunction func) => GetData().combatSupplyEndTime.GetValueOrDefault(func);

    /// <summary>The lobby has shown an offer by itself since the last battle that was given up.</summary>
    public bool CheckCombatSupplyAutoOpen(EFunction func) => GetData().combatSupplyAutoOpen.ContainsKey(func);

    public void SetCombatSupplyAutoOpen(EFunction func)
    {
        GetData().combatSupplyAutoOpen[func] = GetData().combatSupplyAutoOpen.GetValueOrDefault(func) + 1;
        Save();
    }

    public void Destroy() => MessageCenter.UnRegister(MessageConst.BattleGiveUp, OnBattleGiveUp);

    void OnBattleGiveUp(object[] args)
    {
        GetData().todayFailCount++;
        GetData().combatSupplyAutoOpen.Clear();
        Save();
    }
}
