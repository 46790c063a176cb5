namespace GamePlay.Panel;

/// <summary>The hero's equipment.</summary>
public sealed class UIEquip : UIUnbuiltPanel;
