namespace GamePlay.Battle;

/// <summary>Fires what stays on the owner's muzzle: the bullets find their place by themselves.</summary>
public abstract class MuzzleSkill : SkillObj
{
    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row) return;
        for (int i = 0; i < row.Num; i++) AddBullet(row, Vector2.Zero, Vector2.Zero, target);
    }
}
