namespace GamePlay.Panel;

/// <summary>Says that today's videos are used up, and sells the card for a game without adverts.</summary>
public sealed class UIRvLimit10001 : UIUnbuiltPanel;
