namespace GamePlay.Panel;

/// <summary>The shelf with gems.</summary>
public sealed class UIStoreDiamond : UIUnbuiltPanel;
