namespace GamePlay.Panel.Store;

/// <summary>Sells the card for a game without adverts.</summary>
public sealed class UINoAdCardPanel : UIUnbuiltPanel;
