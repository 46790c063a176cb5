namespace GamePlay.Panel.Battle;

/// <summary>The choice of a card.</summary>
public sealed class UIBattleLearnPanel : UIUnbuiltPanel
{
    /// <param name="isNewSkill">New weapons are on offer, not upgrades.</param>
    /// <param name="itemId">The item that opened the choice.</param>
    /// <param name="fromDebug">A developer opened it.</param>
    public readonly record struct Data(bool isNewSkill, int itemId, bool fromDebug);
}
