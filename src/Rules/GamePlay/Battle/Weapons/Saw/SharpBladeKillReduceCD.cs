namespace GamePlay.Battle;

/// <summary>The more a throw kills, the sooner comes the next one.</summary>
[Effect("SharpBladeKillReduceCD")]
public sealed class SharpBladeKillReduceCD : ParamEffect<SharpBladeKillReduceCD.Data>
{
    int killCount;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnKillTarget)
        {
            killCount++;
        }
        else if (context.eventType == EEffectEvent.OnTriggerEnd)
        {
            int steps = data.count > 0 ? killCount / data.count : 0;
            killCount = 0;
            context.skill.ReduceCD(MathF.Min(data.reduce * steps, data.max));
        }
    }

    public record struct Data
    {
        /// <summary>Kills that it takes.</summary>
        public int count;

        /// <summary>Seconds that the next throw comes sooner, each time that the kills are reached.</summary>
        public float reduce;

        /// <summary>The most seconds that one throw can bring.</summary>
        public float max;
    }
}
