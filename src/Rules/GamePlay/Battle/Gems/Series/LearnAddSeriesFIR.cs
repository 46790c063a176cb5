namespace GamePlay.Battle;

/// <summary>Each card that is picked adds to the fire damage.</summary>
[GemEffect("LearnAddSeriesFIR")]
public sealed class LearnAddSeriesFIR : LearnAddSeries
{
    protected override ESeriesType Series => ESeriesType.FIR;
}
