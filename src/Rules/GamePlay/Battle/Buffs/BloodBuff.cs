using ConfigData;

namespace GamePlay.Battle;

/// <summary>Bleeding: takes hit points with each tick.</summary>
[Buff("BloodBuff")]
public sealed class BloodBuff(UnitState caster, UnitState carrier, SkillObj? skill, BuffTemplate.Data buffModel) : BuffObj(caster, carrier, skill, buffModel)
{
    static readonly DamageInfoTag[] periodDamage = [DamageInfoTag.periodDamage];

    public override void OnTick(BuffObj buffObj)
    {
        base.OnTick(buffObj);
        if (skill != null) battleManager.damageManager.DoDamage(caster, carrier, skill, this, default, DamageType.Buff, 0, 0, periodDamage);
    }
}
