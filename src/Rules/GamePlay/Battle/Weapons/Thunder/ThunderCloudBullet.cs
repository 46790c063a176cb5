namespace GamePlay.Battle;

/// <summary>A stroke of lightning: its blasts go off as soon as it is there.</summary>
[Bullet("ThunderCloudBullet")]
public sealed class ThunderCloudBullet : BulletState
{
    public override void OnStart()
    {
        base.OnStart();
        BombDamage();
    }
}
