namespace GamePlay.Battle;

/// <summary>A part of the gun's plain damage becomes fire damage.</summary>
[GemEffect("MachineBulletToFire")]
public sealed class MachineBulletToFire : MachineBulletToSeries
{
    protected override ESeriesType Series => ESeriesType.FIR;
}
