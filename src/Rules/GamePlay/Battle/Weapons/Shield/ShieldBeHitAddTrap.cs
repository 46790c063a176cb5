namespace GamePlay.Battle;

/// <summary>Whenever the shield changes, it leaves traps on the floor under its owner, also when he sits in a vehicle.</summary>
[Effect("ShieldBeHitAddTrap")]
public sealed class ShieldBeHitAddTrap : ParamEffect<OneSkill>
{
    protected override void OnAdd(OneSkill more, UnitState owner) => more.Learn(owner);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnShieldChanged || context.caster.GetSkillObj(data.skillId) is not { BulletRow: { } row } skill) return;
        foreach (int id in row.TrapIds) BattleManager.Instance.traps.AddTrap(skill, id, context.caster.GetPosition());
    }
}
