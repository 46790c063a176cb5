namespace Engine.UI.Layouts;

/// <summary>Places the children side by side, from left to right.</summary>
public sealed class HorizontalLayout() : LineLayout(0);
