namespace GamePlay.Panel;

/// <summary>Sells the card for a game without adverts.</summary>
public sealed class UINoAdCardPanel : UIUnbuiltPanel;
