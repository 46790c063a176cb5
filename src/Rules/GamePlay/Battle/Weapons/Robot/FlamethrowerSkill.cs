namespace GamePlay.Battle;

/// <summary>Lights a flame that burns on by itself: the round is over as soon as it has begun.</summary>
[Skill("FlamethrowerSkill")]
public sealed class FlamethrowerSkill : MuzzleSkill
{
    protected override string Label => "喷火器技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
        RoundEnd();
    }
}
