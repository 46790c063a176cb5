namespace GamePlay.Panel.MoneyInfo;

/// <summary>Explains a currency or item. Opened with its id, perhaps an amount to add to what the player has, and whether ways to get it may be shown.</summary>
public sealed class UIMoneyInfo : UIUnbuiltPanel;
