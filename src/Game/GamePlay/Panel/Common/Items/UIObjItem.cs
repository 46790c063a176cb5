namespace GamePlay.Panel;

/// <summary>A part of a screen that is only shown and hidden.</summary>
public sealed class UIObjItem : UIItemBase;
