namespace GamePlay.Panel;

/// <summary>An object that only comes and goes.</summary>
public sealed class UIObjItem : UIItemBase;
