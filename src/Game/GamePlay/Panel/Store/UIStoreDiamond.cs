namespace GamePlay.Panel.Store;

/// <summary>The shelf with gems.</summary>
public sealed class UIStoreDiamond : UIUnbuiltPanel;
