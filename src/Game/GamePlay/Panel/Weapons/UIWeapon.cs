namespace GamePlay.Panel.Weapons;

/// <summary>The armory.</summary>
public sealed class UIWeapon : UIUnbuiltPanel;
