namespace GamePlay.Battle;

/// <summary>
/// Lightning from one place to one target. It strikes as soon as it is there, and leaps on to the next until it has hit as many as its row allows.
/// </summary>
[Bullet("ChainLightningBullet")]
public sealed class ChainLightningBullet : BulletState
{
    /// <summary>The art is four units long.</summary>
    const float Shortness = 0.25f;

    readonly List<int> ownHitList = [];

    /// <summary>Whom the whole chain has hit, in that order.</summary>
    List<int> hitList = null!;
    Vector2 targetPos;

    /// <summary>Leaps before this one.</summary>
    public int Index { get; private set; }

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        if (fromBullet is ChainLightningBullet before)
        {
            (hitList, Index) = (before.hitList, before.Index + 1);
        }
        else
        {
            (hitList, Index) = (ownHitList, 0);
            hitList.Clear();
        }
        hitList.Add(target!.Id);
        LinkToTarget(target);
    }

    void LinkToTarget(UnitState struck)
    {
        targetPos = struck.PointAt(Constants.BATTLE_POINT_AIM_KEY);
        Vector2 way = targetPos - GetPosition();
        prefab!.LocalAngle = Utils.AngleFromUp(-way);
        SetScale(way.Length() * Shortness);
        DLog.LogFormat("闪电链击中了敌人[{0}]", struck.GetName());
        skill.OnHit(struck, this);
        struck.OnHit(this);
        SingleDamage(struck);
        if (hitList.Count < Data.PassNum) AddBullet();
    }

    void AddBullet()
    {
        if (battleManager.units.ListTargets(skill, hitList, targetPos) is [var next, ..])
            battleManager.bullets.AddOneBullet(skill, Data, targetPos, Vector2.Zero, next, 0, this);
    }
}
