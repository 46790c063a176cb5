namespace GamePlay.Manager;

/// <summary>Offers that come and go: weapon supplies, combat supplies and the skin gift.</summary>
public sealed class ActivityManager : SingletonMgr<ActivityManager, ServerActivityData>, IBaseMgr
{
    /// <summary>The weapon supply is there.</summary>
    public bool IsOpen => GetData().isOpen;

    /// <summary>The fund that comes some days after the installation.</summary>
    public bool IsCustomOpen => false;

    public long DavuvazuriGiftEndTime => GetData().davuvazuriGiftEndTime;
    public bool DavuvazuriGiftBuy => GetData().davuvazuriGiftBuy;

    public void Init() { }

    public bool IsCombatSupplyBoxOpen(EFunction func) => false;

    /// <summary>In Unix seconds.</summary>
    public long GetCombatSupplyBoxEndTime(EFunction func) => GetData().combatSupplyEndTime.GetValueOrDefault(func);

    public void OnPassDays(int passDays) { }

    public void Destroy() { }
}
