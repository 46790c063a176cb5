namespace GamePlay.Battle;

/// <summary>Each card that is picked adds to the damage of one series, up to a limit.</summary>
public abstract class LearnAddSeries : ParamGemEffect<LearnAddSeries.Data>
{
    int curLayer;

    protected abstract ESeriesType Series { get; }

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleMiddleCalc, OnBattleMiddleCalc);
        Subscribe(MessageConst.BattleCardSelected, OnCardSelected);
    }

    void OnCardSelected(object[] args) => curLayer = Math.Min(curLayer + 1, data.max);

    void OnBattleMiddleCalc(DamageInfo info)
    {
        if (info.attacker.Id == owner.Id) info.SerisAtk[(int)Series] *= 1 + data.delta * curLayer;
    }

    public record struct Data
    {
        public float delta;
        public int max;
    }
}
