namespace Engine.UI;

/// <summary>The way in which a picture fills up. Round ones begin at the top.</summary>
public enum FillDirection { Right, Left, Up, Down, Clockwise, CounterClockwise }
