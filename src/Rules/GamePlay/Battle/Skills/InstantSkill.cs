namespace GamePlay.Battle;

/// <summary>Fires as soon as a round begins, and the round is over with that.</summary>
public abstract class InstantSkill : AimedSkill
{
    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
        RoundEnd();
    }
}
