namespace Engine.UI;

/// <summary>Where something shows that goes on beyond the screen.</summary>
public enum BleedSide { Everywhere, Left, Right }
