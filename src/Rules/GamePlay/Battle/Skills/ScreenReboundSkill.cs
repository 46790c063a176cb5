using ConfigData;

namespace GamePlay.Battle;

/// <summary>Sends out bullets that stay inside the screen. Each one that goes ends a round.</summary>
[Skill("ScreenReboundSkill")]
public class ScreenReboundSkill : AimedSkill
{
    protected override string Label => "屏幕内反弹技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
    }

    public override void RemoveBullet(BulletState bullet)
    {
        base.RemoveBullet(bullet);
        RoundEnd();
    }

    protected override void Launch(Bullet.Data row, UnitState aim)
    {
        Vector2 from = owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        AddBullet(row, from, aim.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY) - from, aim);
    }
}
