namespace GamePlay.Battle;

/// <summary>A part of the gun's plain damage becomes ice damage.</summary>
[GemEffect("MachineBulletToIce")]
public sealed class MachineBulletToIce : MachineBulletToSeries
{
    protected override ESeriesType Series => ESeriesType.ICE;
}
