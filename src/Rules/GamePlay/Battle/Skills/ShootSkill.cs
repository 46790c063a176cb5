/*
 * Launches nothing when a round begins: the animation's "atk" key leads to OnAtkEvent, which sends
 * bullets from the fire point towards each target's middle.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>Shoots when its animation says so; the round ends with the animation.</summary>
[Skill("ShootSkill")]
public class ShootSkill : AimedSkill
{
    protected override string Label => "射出子弹技能";

    public override void OnFixedUpdate(float deltaTime)
    {
        base.OnFixedUpdate(deltaTime);
        // If another animation has replaced Data.Anim, its completion may never be reported and
        // the round would stay open.
        EndLostRound();
    }

    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        AddBullet();
    }

    public override void OnSpineAnimComplete(string animName)
    {
        if (animName == Data.Anim) RoundEnd();
    }

    protected override void Launch(Bullet.Data row, UnitState aim)
    {
        Vector2 from = owner.PointAt(Constants.BATTLE_POINT_FIRE_KEY);
        AddBullet(row, from, aim.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY) - from, aim);
    }
}
