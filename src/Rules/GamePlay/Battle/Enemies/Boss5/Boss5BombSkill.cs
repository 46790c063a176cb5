namespace GamePlay.Battle;

/// <summary>The blast of a stick of dynamite, which <see cref="Boss5Skill"/> sets off.</summary>
[Skill("Boss5BombSkill")]
public sealed class Boss5BombSkill : SkillObj
{
    public void CreateBullet(BulletState bullet)
    {
        AddBullet();
        if (BulletRow is not { } row) return;
        for (int i = 0; i < row.Num; i++) AddBullet(row, bullet.GetPosition(), Vector2.Zero, null);
    }
}
