using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.UI;

/// <summary>
/// What this object and those below it draw goes on beyond the edges of the screen, where the window is larger. Its own edges can
/// follow the window's: what is anchored to them stands in the window's corners, whatever shape that has.
/// </summary>
public sealed class Bleed : Component, IDrawScope
{
    /// <summary>Which edges go as far out as the window's do.</summary>
    [Field] public BleedEdges To { get; set; }

    public void Enter(ref DrawScope scope) => scope.Clip = Area.Everything;

    protected override void OnEnabled() => Reach();
    protected override void OnLateFrame() => Reach();

    void Reach()
    {
        if (To == BleedEdges.None || Owner.Rect is not { } rect || Canvas.RootOf(Owner)?.Owner.Rect is not { } canvas) return;
        Vector2 beside = canvas.Size * (Screen.Window / Screen.Size - Vector2.One) / 2;
        rect.Outset = new(beside.X, To is BleedEdges.Bottom or BleedEdges.All ? beside.Y : 0, beside.X, To is BleedEdges.Top or BleedEdges.All ? beside.Y : 0);
    }
}
