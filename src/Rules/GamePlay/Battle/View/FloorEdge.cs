using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>A floor hides what lies below its edge.</summary>
public sealed class FloorEdge : Component, IDrawScope
{
    /// <summary>Farther than anybody sees.</summary>
    const float Far = 100;

    /// <summary>Without a floor nothing is hidden.</summary>
    public float? Height { get; set; }

    public void Enter(ref DrawScope scope)
    {
        Vector2 place = Owner.Position;
        if (Height is { } edge) scope.ClipTo(new(place.X - Far, edge, place.X + Far, place.Y + Far));
    }

    protected override void OnDisabled() => Height = null;
}
