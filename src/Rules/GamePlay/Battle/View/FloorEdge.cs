using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>Hides what lies below the edge of a floor: the blades that circle a hero on the ground would else show in the room below him.</summary>
public sealed class FloorEdge : Component, IDrawScope
{
    /// <summary>The height of the floor. Without one nothing is hidden.</summary>
    public float? Height { get; set; }

    public void Enter(ref DrawScope scope)
    {
        if (Height is { } edge) scope.ClipTo(Area.Everything with { Y = edge });
    }

    protected override void OnDisabled() => Height = null;
}
