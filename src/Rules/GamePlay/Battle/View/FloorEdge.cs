using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>A floor hides what lies below its edge.</summary>
public sealed class FloorEdge : Component, IDrawScope
{
    /// <summary>Without a floor nothing is hidden.</summary>
    public float? Height { get; set; }

    public void Enter(ref DrawScope scope)
    {
        if (Height is { } edge) scope.ClipTo(Area.Everything with { Y = edge });
    }

    protected override void OnDisabled() => Height = null;
}
