namespace GamePlay.Panel.Equip;

/// <summary>The hero's equipment.</summary>
public sealed class UIEquip : UIUnbuiltPanel;
