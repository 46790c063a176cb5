namespace GamePlay.Battle;

/// <summary>Bullets beside the magazine, which are fired first. The hero's states count them down.</summary>
[Effect("MachineGunAddExtraRound")]
public sealed class MachineGunAddExtraRound : BaseEffect
{
    SkillObj? skill;
    BuffObj? buff;

    /// <summary>The state that shows them.</summary>
    int buffId;

    public override void OnCreate(EffectCreateData createData) => skill = createData.owner.GetSkillObj(createData.skillId);

    public override void AddEffect(string? strParam, UnitState owner)
    {
        Data data = SimpleJsonParser.Deserialize<Data>(strParam);
        if (skill == null) return;
        skill.extraRound += data.count;
        buffId = data.buffId;
        buff = owner.ShowCount(skill, buffId, data.count);
    }

    /// <summary>Death has taken the state, but not the bullets.</summary>
    public override void Reset()
    {
        if (skill is { extraRound: > 0 and var left }) buff = skill.owner.ShowCount(skill, buffId, left);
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
