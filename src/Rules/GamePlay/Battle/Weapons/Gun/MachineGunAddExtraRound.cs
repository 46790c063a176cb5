namespace GamePlay.Battle;

/// <summary>Gives the gun bullets beside its magazine, which are fired first. A buff of the hero's shows how many are left.</summary>
[Effect("MachineGunAddExtraRound")]
public sealed class MachineGunAddExtraRound : BaseEffect
{
    SkillObj? skill;
    BuffObj? buff;

    /// <summary>The buff that shows how many bullets are left.</summary>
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

    /// <summary>Shows the bullets again after the hero's death, which has taken his buffs.</summary>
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

        /// <summary>The buff that shows how many bullets are left.</summary>
        public int buffId;
    }
}
