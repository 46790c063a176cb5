namespace GamePlay.Panel;

/// <summary>The armory.</summary>
public sealed class UIWeapon : UIUnbuiltPanel;
