namespace GamePlay.Panel;

/// <summary>Explains a weapon mod beside its cell. Opened with the cell and the distance to keep from its middle.</summary>
public sealed class UIWeaponModInfo : UIUnbuiltPanel;
