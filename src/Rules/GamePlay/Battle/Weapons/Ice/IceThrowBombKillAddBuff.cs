using ConfigData;

namespace GamePlay.Battle;

/// <summary>Each kill by a blast gives the thrower a buff.</summary>
[Effect("IceThrowBombKillAddBuff")]
public sealed class IceThrowBombKillAddBuff : ParamEffect<IceThrowBombKillAddBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context is not { eventType: EEffectEvent.OnKillTarget, isBomb: true } || data.buffModelDic == null) return;
        foreach (BuffTemplate.Data buff in data.buffModelDic.Values) context.caster.AddBuff(context.caster, context.skill, buff);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public List<int>? buffIds;

        /// <summary>What they give together, by type.</summary>
        public Dictionary<int, BuffTemplate.Data>? buffModelDic;

        public static Data operator +(Data a, Data b)
        {
            List<int> ids = EffectSkills.Join(a.buffIds, b.buffIds);
            return new() { buffIds = ids, buffModelDic = EffectSkills.Buffs(ids) };
        }
    }
}
