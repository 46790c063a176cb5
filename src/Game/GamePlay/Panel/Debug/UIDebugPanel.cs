namespace GamePlay.Panel.Debug;

/// <summary>The developers' tools.</summary>
public sealed class UIDebugPanel : UIUnbuiltPanel;
