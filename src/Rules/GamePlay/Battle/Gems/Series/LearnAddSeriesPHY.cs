namespace GamePlay.Battle;

/// <summary>Each card that is picked adds to the plain damage.</summary>
[GemEffect("LearnAddSeriesPHY")]
public sealed class LearnAddSeriesPHY : LearnAddSeries
{
    protected override ESeriesType Series => ESeriesType.PHY;
}
