namespace GamePlay.Panel;

/// <summary>A box of supplies after a lost battle.</summary>
public sealed class UIMainCombatSupplyBoxBtn : UIMainTimedBtn
{
    protected override long? GetSeconds()
    {
        bool isOpen = ActivityManager.Instance.IsCombatSupplyBoxOpen(FuncType);
        txtBtn1.Owner.SetActive(isOpen);
        return isOpen ? ActivityManager.Instance.GetCombatSupplyBoxEndTime(FuncType) - Utils.GetTime() : null;
    }
}
