namespace GamePlay.Battle;

/// <summary>The shots of a survivor who goes along.</summary>
[Skill("SurvivorHomingSkill")]
public sealed class SurvivorHomingSkill : HomingSkill
{
    public override void TriggerRound()
    {
        owner.TurnTo(target!.GetPosition());
        base.TriggerRound();
    }

    /// <summary>As in <see cref="SurvivorThrowSkill"/>.</summary>
    public override void AddBullet()
    {
        PlayAtkSound();
        base.AddBullet();
    }

    protected override Vector2 GetBulletFromPos() => owner.PointAt(Constants.BATTLE_POINT_FIRE2_KEY);
}
