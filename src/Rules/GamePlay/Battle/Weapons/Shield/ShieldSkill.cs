/*
 * Each round adds a shield and ends at once.
 */
namespace GamePlay.Battle;

/// <summary>Gives its owner a shield, time and again.</summary>
[Skill("ShieldSkill")]
public sealed class ShieldSkill : SkillObj
{
    protected override string Label => "护盾技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        PlayAtkSound();
        AddShield();
        RoundEnd();
    }

    /// <summary>
    /// A share of chaProp.hp: 0.25 of 250 is 62.5, which MathF.Round takes to the even 62.
    /// </summary>
    public void AddShield() => owner.ModResource(new(0, (int)MathF.Round(owner.GetChar()!.Prop.AddShield * owner.chaProp.hp)));
}
