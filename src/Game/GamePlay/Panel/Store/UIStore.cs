namespace GamePlay.Panel;

/// <summary>The store.</summary>
public sealed class UIStore : UIUnbuiltPanel;
