using ConfigData;

namespace GamePlay.Battle;

/// <summary>Bullets beside the magazine, which are fired first. The hero's states count them down.</summary>
[Effect("MachineGunAddExtraRound")]
public sealed class MachineGunAddExtraRound : BaseEffect
{
    SkillObj? skill;
    BuffObj? buff;

    public override void OnCreate(EffectCreateData createData) => skill = createData.owner.GetSkillObj(createData.skillId);

    public override void AddEffect(string? strParam, UnitState owner)
    {
        Data data = SimpleJsonParser.Deserialize<Data>(strParam);
        if (skill == null) return;
        skill.extraRound += data.count;
        if (BuffTemplate.Copy(data.buffId) is not { } shown) return;
        shown.Stack = data.count;
        owner.AddBuff(owner, skill, shown);
        buff = owner.GetBuff(shown.BId);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.RoundEnd || buff == null) return;
        buff.stackForKeep = skill!.extraRound;
        if (buff.stackForKeep > 0) return;
        context.caster.RemoveBuff(buff.buffType.Id);
        buff = null;
    }

    public record struct Data
    {
        public int count;

        /// <summary>The state that shows them.</summary>
        public int buffId;
    }
}
