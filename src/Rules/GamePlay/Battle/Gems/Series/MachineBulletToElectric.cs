namespace GamePlay.Battle;

/// <summary>A part of the gun's plain damage becomes electric damage.</summary>
[GemEffect("MachineBulletToElectric")]
public sealed class MachineBulletToElectric : MachineBulletToSeries
{
    protected override ESeriesType Series => ESeriesType.ELE;
}
