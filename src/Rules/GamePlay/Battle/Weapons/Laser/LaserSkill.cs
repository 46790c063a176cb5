/*
 * Each round goes through the AddBullet override, which fires the row's number of beams from the
 * owner's fire point at the target, or none without a target.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>Lights a beam that burns until its owner goes: its one round never ends.</summary>
[Skill("LaserSkill")]
public sealed class LaserSkill : SkillObj
{
    protected override string Label => "激光技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row) return;
        for (int i = 0; i < row.Num && target != null; i++) AddBullet(row, owner.PointAt(Constants.BATTLE_POINT_FIRE_KEY), Vector2.Zero, target);
    }

    public override void Destroy()
    {
        // The beams outlast the round that lit them, so they go here, with the skill.
        foreach (BulletState beam in fireBulletList) battleManager.bullets.RemoveBullet(beam);
        base.Destroy();
    }
}
