/*
 * Runs a throw in one of two ways: without Data.Anim, TriggerRound fires and ends the round in one
 * call; with it, an enemy fires in OnAtkEvent and ends the round in OnSpineAnimComplete.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>Throws at once, or, for an enemy with an animation, when that says so.</summary>
[Skill("ThrowSkill")]
public class ThrowSkill : AimedSkill
{
    protected override string Label => "投掷技能";

    bool WaitsForAnimation => !string.IsNullOrEmpty(Data.Anim);

    public override void TriggerRound()
    {
        base.TriggerRound();
        if (WaitsForAnimation) return;
        AddBullet();
        RoundEnd();
    }

    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        if (WaitsForAnimation && owner.race == ERace.Enemy) AddBullet();
    }

    public override void OnSpineAnimComplete(string animName)
    {
        // The name check keeps the end of another animation from closing a round still in
        // progress.
        if (WaitsForAnimation && animName == Data.Anim && owner.race == ERace.Enemy) RoundEnd();
    }

    protected override void Launch(Bullet.Data row, UnitState aim) => AddBullet(row, owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), Vector2.Zero, aim);
}
