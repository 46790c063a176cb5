namespace GamePlay.Battle;

/// <summary>A toxic line from a cloud to another, or to somebody who walks about. It goes with its clouds, whoever has left them.</summary>
[Bullet("PoisonNovaLinkBullet")]
public sealed class PoisonNovaLinkBullet : BulletState
{
    const float Width = 2;

    SceneObject transLine = null!;

    BulletState fromNova = null!;

    /// <summary>The cloud to which the link leads, or null.</summary>
    BulletState? toNova;

    /// <summary>The unit to which the link leads, or null.</summary>
    UnitState? toUnit;

    /// <summary>The middle of that unit.</summary>
    SceneObject? transUnit;
    Vector2 fromPos;
    float linkDistance;
    bool unitLinked;

    /// <summary>The unit at the other end is near enough to hold the link.</summary>
    public bool IsUnitLinking => transUnit != null && unitLinked;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        transLine = refCollector!.GetObj<SceneObject>("line")!;
        (toNova, toUnit, transUnit) = (null, null, null);
        unitLinked = false;
        collider!.Enabled = true;
    }

    public void SetLinkBullet(BulletState from, BulletState to)
    {
        (fromNova, toNova) = (from, to);
        SetPosition(fromPos = from.GetPosition());
        StretchTo(to.GetPosition());
    }

    public void SetLinkUnit(BulletState from, UnitState unit)
    {
        (fromNova, toUnit) = (from, unit);
        unitLinked = false;
        transUnit = unit.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY);
        SetPosition(fromPos = from.GetPosition());
        Show(false);
    }

    public void SetLinkDistance(float distance)
    {
        linkDistance = distance;
        RefreshLinkToUnit();
    }

    public override void OnUpdate(float dt)
    {
        if (fromNova.waitRemove || toNova is { waitRemove: true }) battleManager.bullets.RemoveBullet(this);
        else RefreshLinkToUnit();
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);

    public override void OnRemove()
    {
        if (IsUnitLinking) MessageCenter.Broadcast(MessageConst.PoisonNovaBreakLinkToPlayer, [caster]);
        base.OnRemove();
    }

    void RefreshLinkToUnit()
    {
        if (!transUnit.Exists()) return;
        bool isNear = toUnit is { dead: false } && Vector2.Distance(fromPos, transUnit.Position) < linkDistance;
        if (isNear != unitLinked)
        {
            unitLinked = isNear;
            Show(isNear);
            MessageCenter.Broadcast(isNear ? MessageConst.PoisonNovaLinkToPlayer : MessageConst.PoisonNovaBreakLinkToPlayer, [caster]);
        }
        if (isNear) StretchTo(transUnit.Position);
    }

    void Show(bool isShown)
    {
        collider!.Enabled = isShown;
        prefab!.SetActive(isShown);
    }

    void StretchTo(Vector2 end)
    {
        transLine.LocalAngle = Utils.AngleFromUp(end - fromPos);
        transLine.LocalScale = new(Width, Vector2.Distance(fromPos, end));
    }
}
