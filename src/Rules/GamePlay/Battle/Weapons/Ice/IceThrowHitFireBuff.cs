using ConfigData;

namespace GamePlay.Battle;

/// <summary>A hit gives further buffs to a target that has one of certain others.</summary>
[Effect("IceThrowHitFireBuff")]
public sealed class IceThrowHitFireBuff : ParamEffect<IceThrowHitFireBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit || data.addBuffIds == null || !IsReady(context.target!)) return;
        foreach (int id in data.addBuffIds)
            if (data.buffModelDic!.TryGetValue(id, out BuffTemplate.Data? buff)) context.target!.AddBuff(context.caster, context.skill, buff);
    }

    bool IsReady(UnitState target)
    {
        foreach (int type in data.checkBuffIds!)
            if (target.GetBuff(type) != null) return true;
        return false;
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        /// <summary>Types of buffs, one of which the target must have.</summary>
        public List<int>? checkBuffIds;

        /// <summary>Buffs whose key is their type's, too.</summary>
        public List<int>? addBuffIds;
        public Dictionary<int, BuffTemplate.Data>? buffModelDic;

        public static Data operator +(Data a, Data b)
        {
            List<int> check = EffectSkills.Join(a.checkBuffIds, b.checkBuffIds), add = EffectSkills.Join(a.addBuffIds, b.addBuffIds);
            return new() { checkBuffIds = check, addBuffIds = add, buffModelDic = EffectSkills.Buffs([.. check, .. add]) };
        }
    }
}
