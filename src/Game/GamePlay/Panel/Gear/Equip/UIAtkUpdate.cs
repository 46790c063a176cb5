namespace GamePlay.Panel;

/// <summary>Counts the attack from its old value to the new one.</summary>
public sealed class UIAtkUpdate : UIUnbuiltPanel;
