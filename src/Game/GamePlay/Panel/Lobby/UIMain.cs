namespace GamePlay.Panel.Lobby;

/// <summary>The lobby.</summary>
public sealed class UIMain : UIUnbuiltPanel;
