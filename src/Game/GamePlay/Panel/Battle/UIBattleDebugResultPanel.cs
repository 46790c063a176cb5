namespace GamePlay.Panel.Battle;

/// <summary>The end of a run on a test map.</summary>
public sealed class UIBattleDebugResultPanel : UIUnbuiltPanel;
