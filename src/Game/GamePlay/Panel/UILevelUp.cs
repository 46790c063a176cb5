namespace GamePlay.Panel;

/// <summary>Tells the player of his new level, with its reward and weapons.</summary>
public sealed class UILevelUp : UIUnbuiltPanel;
