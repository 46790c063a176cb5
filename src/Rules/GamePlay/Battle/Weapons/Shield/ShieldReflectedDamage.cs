/*
 * Answers damage to its owner with damage of its own, as long as it is registered for
 * BattleLaterCalc, from OnCreate to OnDestroy. Apply is empty because that message drives the
 * effect, not an effect event.
 */
namespace GamePlay.Battle;

/// <summary>While the shield holds, whoever hits its owner is hurt himself.</summary>
[Effect("ShieldReflectedDamage")]
public sealed class ShieldReflectedDamage : ParamEffect<OneSkill>
{
    static readonly DamageInfoTag[] tags = [DamageInfoTag.reflectDamage];

    int ownerId;

    public override void OnCreate(EffectCreateData createData)
    {
        ownerId = createData.owner.Id;
        MessageCenter.Register(MessageConst.BattleLaterCalc, OnLaterCalc);
    }

    public override void OnDestroy() => MessageCenter.UnRegister(MessageConst.BattleLaterCalc, OnLaterCalc);

    public override void Apply(in EffectContext context) { }

    void OnLaterCalc(object[] args)
    {
        DamageInfo info = (DamageInfo)args[0];
        // The message also tells of damage to others, so the ids are compared; at a shield of 0
        // nothing is reflected.
        if (info.defender is not CharState { resource.shield: > 0 } owner || owner.Id != ownerId) return;
        // Two shields would answer each other for ever.
        if (Array.IndexOf(info.tags, DamageInfoTag.reflectDamage) >= 0) return;
        if (info.attacker.IsAtkIgnore() || owner.GetSkillObj(data.skillId) is not { } skill) return;
        BattleManager.Instance.damageManager.DoDamage(owner, info.attacker, skill, this, new(0, 0, 0, 1), DamageType.Effect, 0, 0, tags);
    }
}
