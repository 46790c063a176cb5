namespace GamePlay.Panel.Battle;

/// <summary>Hides the loading of a battle.</summary>
public sealed class UILoadBattlePanel : UIUnbuiltPanel;
