using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.UI;

/// <summary>What this object and those below it draw goes on beyond the edges of the screen, where the window is larger.</summary>
public sealed class Bleed : Component, IDrawScope
{
    /// <summary>No window reaches so many units beyond its screen.</summary>
    const float Far = 1000;

    /// <summary>Left or Right for what is to be seen beside the screen alone.</summary>
    [Field] public BleedSide Side { get; set; }

    public void Enter(ref DrawScope scope)
    {
        Vector4 screen = scope.Clip;
        scope.Clip = Side switch
        {
            BleedSide.Left => new(screen.X - Far, screen.Y - Far, screen.X, screen.W + Far),
            BleedSide.Right => new(screen.Z, screen.Y - Far, screen.Z + Far, screen.W + Far),
            _ => Area.Everything,
        };
    }
}
