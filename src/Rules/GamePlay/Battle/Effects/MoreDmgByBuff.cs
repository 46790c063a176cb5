namespace GamePlay.Battle;

/// <summary>Hits may hurt those more who are in a certain state.</summary>
public abstract class MoreDmgByBuff : ParamEffect<MoreDmgByBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit) return;
        bool isMore = context.target!.GetBuff(data.buffType) != null && CommonUtils.CheckRatio(data.ratio);
        SetKey(EEffectInfoKey.AtkFinalDelta, isMore ? data.delta : 0);
    }

    public record struct Data
    {
        [Latest] public int buffType;
        public float ratio, delta;
    }
}
