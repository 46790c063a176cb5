namespace GamePlay.Panel;

/// <summary>The shelter.</summary>
public sealed class UIShelter : UIUnbuiltPanel;
