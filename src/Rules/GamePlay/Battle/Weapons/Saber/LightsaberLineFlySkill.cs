namespace GamePlay.Battle;

/// <summary>Lets blades fly off from where another one was.</summary>
[Skill("LightsaberLineFlySkill")]
public sealed class LightsaberLineFlySkill : SkillObj
{
    public void AddFlyBullet(BulletState from)
    {
        DLog.Log("飞行光剑技能发射子弹");
        if (BulletRow is not { } row) return;
        for (int i = 0; i < row.Num; i++) battleManager.bullets.AddBullet(this, row, Vector2.Zero, Vector2.Zero, null, from);
    }
}
