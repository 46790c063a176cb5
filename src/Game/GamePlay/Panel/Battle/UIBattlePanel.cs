namespace GamePlay.Panel.Battle;

/// <summary>What the player sees and steers with during a battle.</summary>
public sealed class UIBattlePanel : UIUnbuiltPanel;
