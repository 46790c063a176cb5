namespace GamePlay.Panel.Battle;

/// <summary>The end of a run: what it brought, and perhaps another chance.</summary>
public sealed class UIBattleResultPanel : UIUnbuiltPanel
{
    /// <param name="isWin">The hero got away.</param>
    /// <param name="isBattery">He left by the battery gauge.</param>
    /// <param name="batteryFull">The gauge was full.</param>
    public readonly record struct OpenData(bool isWin, bool isBattery, bool batteryFull);
}
