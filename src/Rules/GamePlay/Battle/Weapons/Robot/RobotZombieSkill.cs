namespace GamePlay.Battle;

/// <summary>Breathes at enemies when its animation says so; the round ends with the breath.</summary>
[Skill("RobotZombieSkill")]
public sealed class RobotZombieSkill : MuzzleSkill
{
    protected override string Label => "吐息技能";

    public override void OnFixedUpdate(float deltaTime)
    {
        base.OnFixedUpdate(deltaTime);
        if (fireBulletList.Count == 0) EndLostRound();
    }

    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        AddBullet();
    }

    public override void RemoveBullet(BulletState bullet)
    {
        base.RemoveBullet(bullet);
        RoundEnd();
    }
}
