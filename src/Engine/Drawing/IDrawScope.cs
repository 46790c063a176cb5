namespace Engine.Drawing;

/// <summary>
/// A component that holds for everything drawn on its object and below: a sorting group, a canvas, a group that fades, a mask.
/// It is asked once for each walk, from the top of the tree down.
/// </summary>
public interface IDrawScope
{
    /// <summary>Changes what holds from here on down.</summary>
    void Enter(ref DrawScope scope);
}
