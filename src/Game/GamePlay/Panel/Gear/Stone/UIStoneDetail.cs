namespace GamePlay.Panel;

/// <summary>One of the player's gems, with what he can do with it.</summary>
public sealed class UIStoneDetail : UIUnbuiltPanel;
