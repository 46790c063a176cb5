using System.Numerics;

namespace Engine.UI.Layouts;

/// <summary>A component that knows how much room its object needs.</summary>
public interface IMeasured
{
    /// <summary>The width and height that it needs when it may be so wide.</summary>
    Vector2 Measure(float maxWidth = float.PositiveInfinity);
}
