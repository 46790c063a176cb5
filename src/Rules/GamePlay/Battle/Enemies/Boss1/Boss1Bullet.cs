namespace GamePlay.Battle;

/// <summary>An iron ball that bursts when its animation says so.</summary>
[Bullet("Boss1Bullet")]
public sealed class Boss1Bullet : BulletState
{
    readonly Action onBomb;

    public Boss1Bullet() => onBomb = () => BombDamage();

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        prefab!.Get<AnimEventRelease>()!.SetOnEvent("bomb", onBomb);
    }
}
