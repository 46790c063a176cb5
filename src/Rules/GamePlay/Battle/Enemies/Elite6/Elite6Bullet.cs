namespace GamePlay.Battle;

/// <summary>A disc that bursts when its animation says so.</summary>
[Bullet("Elite6Bullet")]
public sealed class Elite6Bullet : BulletState
{
    readonly Action onBomb;

    public Elite6Bullet() => onBomb = () => BombDamage();

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        FaceTo(tweenData.dir.X >= 0);
        prefab!.Get<AnimEventRelease>()!.SetOnEvent("bomb", onBomb);
    }
}
