namespace Engine.UI.Controls;

public enum ScrollEdges
{
    /// <summary>The content can be pulled a little too far and springs back.</summary>
    Elastic,

    /// <summary>The content stops at its end.</summary>
    Clamped,
}
