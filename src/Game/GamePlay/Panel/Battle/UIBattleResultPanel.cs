using GamePlay.Battle;

namespace GamePlay.Panel.Battle;

/// <summary>The end of a run: what it brought, and perhaps another chance. For now it leads straight back to the lobby.</summary>
public sealed class UIBattleResultPanel : UIUnbuiltPanel
{
    public override void OnOpen(object[] args)
    {
        CloseSelfPanel();
        BattleManager.Instance.ExitBattle();
    }

    /// <param name="isWin">The hero got away.</param>
    /// <param name="isBattery">He left by the battery gauge.</param>
    /// <param name="batteryFull">The gauge was full.</param>
    public readonly record struct OpenData(bool isWin, bool isBattery, bool batteryFull);
}
