namespace GamePlay.Battle;

/// <summary>Sets off its bombs where it appears, perhaps more than once.</summary>
[Bullet("PositionBombBullet")]
public sealed class PositionBombBullet : BulletState
{
    float againRatio;
    int againCount;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        againCount = 0;
        if (collider.Exists()) collider.Enabled = false;
    }

    /// <summary>The chance of one more strike, and how many there can be.</summary>
    public void SetAgainData(float ratio, int count) => (againRatio, againCount) = (ratio, count);

    public override void OnStart()
    {
        base.OnStart();
        BombDamage();
    }

    public override void OnRemove()
    {
        if (againCount > 0 && CommonUtils.CheckRatio(againRatio))
        {
            BulletState again = battleManager.bullets.AddOneBullet(skill, baseData, GetPosition(), Vector2.Zero, target, 0);
            if (again is PositionBombBullet bomb) bomb.SetAgainData(againRatio, againCount - 1);
        }
        base.OnRemove();
    }
}
