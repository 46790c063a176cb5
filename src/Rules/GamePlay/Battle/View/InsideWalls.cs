using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>What flies through outer walls or into the earth isn't seen there.</summary>
public sealed class InsideWalls : Component, IDrawScope
{
    public void Enter(ref DrawScope scope)
    {
        if (MapObj.Instance is { } map) scope.ClipTo(map.BetweenWalls(Owner.Position.Y));
    }
}
