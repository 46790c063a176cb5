namespace GamePlay.Panel.Store;

/// <summary>The store.</summary>
public sealed class UIStore : UIUnbuiltPanel;
