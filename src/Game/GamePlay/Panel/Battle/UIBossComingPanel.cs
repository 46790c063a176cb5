namespace GamePlay.Panel.Battle;

/// <summary>Warns of a boss.</summary>
public sealed class UIBossComingPanel : UIUnbuiltPanel;
