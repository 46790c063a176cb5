namespace GamePlay.Panel;

/// <summary>Explains a gem that the player may not have.</summary>
public sealed class UIStoneInfo : UIUnbuiltPanel;
