namespace Engine.UI;

/// <summary>The edges of a <see cref="Bleed"/> that follow the window's. Top and Bottom have the sides with them.</summary>
public enum BleedEdges { None, Sides, Top, Bottom, All }
