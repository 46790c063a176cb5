namespace Engine.UI.Layouts;

/// <summary>Places the children one below the other.</summary>
public sealed class VerticalLayout() : LineLayout(1);
