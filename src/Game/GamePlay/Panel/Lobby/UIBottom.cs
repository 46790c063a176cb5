namespace GamePlay.Panel.Lobby;

/// <summary>The lobby's row of buttons.</summary>
public sealed class UIBottom : UIUnbuiltPanel;
