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

    /// <summary>
    /// Lets the shot sound: a survivor's body belongs to the map and has no <see cref="CharObj"/>, without which a shot makes no sound by itself.
    /// </summary>
    public override void AddBullet()
    {
        PlayAtkSound();
        base.AddBullet();
    }

    protected override Vector2 GetBulletFromPos() => owner.PointAt(Constants.BATTLE_POINT_FIRE2_KEY);
}
