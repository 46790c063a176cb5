using ConfigData;

namespace GamePlay.Battle;

/// <summary>Each time that the hero has called robots so often, all his robots are mended, and stronger for a while.</summary>
[Effect("RobotSummonToFillEnergy")]
public sealed class RobotSummonToFillEnergy : ParamEffect<RobotSummonToFillEnergy.Data>
{
    Dictionary<int, BuffTemplate.Data> buffs = [];

    public int MaxCount => data.count;

    /// <summary>The calls since the robots were last mended.</summary>
    public int CurCount { get; private set; }

    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        buffs = EffectSkills.Buffs(data.buffIds);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnTriggerEnd) return;
        CurCount++;
        if (CurCount < data.count) return;
        CurCount -= data.count;
        foreach (UnitState unit in context.caster.Helpers)
        {
            if (unit is not RobotCharState) continue;
            if (!unit.IsHpMax()) unit.ModResource(new((int)(data.hpRecovery * unit.chaProp.hp), 0));
            foreach (BuffTemplate.Data buff in buffs.Values) unit.AddBuff(context.caster, context.skill, buff);
        }
    }

    public record struct Data
    {
        public int count;

        /// <summary>The share of their health that robots get back.</summary>
        public float hpRecovery;
        public List<int>? buffIds;
    }
}
