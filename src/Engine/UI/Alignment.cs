namespace Engine.UI;

/// <summary>Where something lies in the room it has.</summary>
public enum Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
