namespace GamePlay.Battle;

/// <summary>Bursts on whom it hits, or where it lands.</summary>
[Bullet("ThrowBullet")]
public class ThrowBullet : ThrowBaseBullet
{
    bool isHit;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        isHit = false;
    }

    public override void OnHit(UnitState unit)
    {
        DLog.Log("投掷子弹命中");
        isHit = true;
        if (!BombDamage()) SingleDamage(unit);
    }

    public override void OnRemove()
    {
        if (!isHit) BombDamage();
        base.OnRemove();
        if (hp >= 1 && !string.IsNullOrEmpty(skill.Data.MissEffect)) ShowMiss(skill.Data.MissEffect);
    }

    void ShowMiss(string effect)
    {
        if (PoolManager.Get(effect, EPoolType.Battle, noLoop: true) is not { } thing) return;
        thing.SetParent(BattleRoot.GetLayer(BattleRoot.BehindHero), false);
        thing.Position = GetPosition();
        thing.LocalScale = new(skill.Data.BulletScale, skill.Data.BulletScale);
        if (thing.Get<ReferenceCollector>()?.GetObj<SceneObject>("root") is { } root) root.LocalAngle = GetCurRotate();
    }
}
