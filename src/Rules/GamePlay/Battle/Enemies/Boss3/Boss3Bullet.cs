namespace GamePlay.Battle;

/// <summary>A moon of Mooncap: it circles him on a ring seen from above, and behind him it is out of everybody's reach.</summary>
[Bullet("Boss3Bullet")]
public sealed class Boss3Bullet : BulletState
{
    const float Flatness = 0.3f, Depth = 0.15f;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        collider!.Enabled = true;
    }

    public override void OnStart()
    {
        base.OnStart();
        Circle();
    }

    public override void OnUpdate(float dt) => Circle();

    public override void OnHit(UnitState unit) => SingleDamage(unit);

    void Circle()
    {
        (float side, float back) = MathF.SinCos((tweenData.startAngle / 360 + RealRotateSpeed * timeElapsed) * MathF.Tau);
        prefab!.Children[0].LocalPosition = skill.Data.BulletOffsetY * new Vector2(side, back * Flatness);
        SetScale(skill.Data.BulletScale * (1 - Depth - Depth * back));
        bool isBefore = back <= 0;
        if (collider!.Enabled == isBefore) return;
        collider.Enabled = isBefore;
        prefab.SetParent(BattleRoot.GetLayer(isBefore ? EBattleLayer.Bullet : EBattleLayer.PlayerBehind));
    }
}
