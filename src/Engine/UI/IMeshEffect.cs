using Engine.Drawing;

namespace Engine.UI;

/// <summary>A component that changes how the graphics of its object are drawn.</summary>
public interface IMeshEffect
{
    /// <summary>Changes the corners of a graphic, four for each quad. Positions are in the object's own space.</summary>
    void Change(Span<Vertex> corners);
}
