using Engine.Physics;

namespace GamePlay.Battle;

// A frame in the life of all bullets.
public sealed partial class BulletManager
{
    /// <summary>Seconds for which a bullet that missed looks for the ground.</summary>
    const float MISS_CHECK_GROUND_TIME_MAX = 3;

    /// <summary>Frames never add up to an interval quite exactly: what is shorter than this is over, or it would last a frame longer.</summary>
    const float Trifle = 0.001f;

    static int unitLayers, groundLayers;

    readonly List<Collider> colliderResult = [];

    public override void Update(float dt)
    {
        int steps = BattleManager.StepsIn(dt);
        for (int i = 0; i < steps; i++) Step(dt / steps);
    }

    void Step(float dt)
    {
        // Backwards: bullets may go, and new ones wait in their own list.
        for (int i = bullets.Count - 1; i >= 0; i--)
        {
            BulletState bullet = bullets[i];
            if (bullet.waitRemove) continue;
            if (bullet.hp < 1)
            {
                DLog.LogError($"子弹[{bullet.GetType().Name}] hp已归零但未移除，兜底移除");
                RemoveBullet(bullet);
                continue;
            }
            try { UpdateBullet(bullet, dt); }
            catch (Exception exception)
            {
                DLog.LogError($"子弹[{bullet.GetType().Name}]更新异常，强制移除: {exception}");
                RemoveBullet(bullet);
            }
        }
        StartNew();
        TakeOut();
    }

    void StartNew()
    {
        foreach (BulletState bullet in addBullets)
        {
            if (!bullet.prefab.Exists()) continue;
            try
            {
                bullet.OnStart();
                bullets.Add(bullet);
            }
            catch (Exception exception)
            {
                DLog.LogError($"子弹[{bullet.GetType().Name}] OnStart 异常，丢弃该子弹: {exception}");
                ReleasePrefab(bullet);
            }
        }
        addBullets.Clear();
    }

    void TakeOut()
    {
        foreach (BulletState bullet in removeBullets)
        {
            try { bullet.OnRemove(); }
            catch (Exception exception) { DLog.LogError($"子弹[{bullet.GetType().Name}] OnRemove 异常: {exception}"); }
            addBullets.Remove(bullet);
            bullets.Remove(bullet);
            ReleasePrefab(bullet);
            PutSpare(bullet);
        }
        removeBullets.Clear();
    }

    void UpdateBullet(BulletState bs, float dt)
    {
        float wait = bs.atkInterval;
        bs.atkInterval = wait > 0 ? wait - dt : bs.Data.AtkInterval;
        for (int i = 0; i < bs.hitRecords.Count;)
        {
            bs.ReduceHitRecordTime(i, dt);
            if (bs.hitRecords[i].timeToCanHit <= Trifle) bs.hitRecords.RemoveAt(i);
            else i++;
        }
        if (!bs.MissToFreezePos) bs.tween(bs.timeElapsed, dt, bs, bs.target);
        if (wait <= 0 && bs.collider is { Enabled: true } && FindHits(bs, bs.collider)) return;

        bs.duration -= dt;
        bs.timeElapsed += dt;
        if (bs.duration > 0) Live(bs, dt);
        else Outlive(bs, dt);
    }

    static void Live(BulletState bs, float dt)
    {
        bs.OnUpdate(dt);
        bs.RefreshRotate(dt, false);
        bs.tweenData.posLast = bs.GetPosition();
    }

    /// <summary>Ends a bullet whose time is over. Some kinds go on until they meet the ground, or stand for a while.</summary>
    void Outlive(BulletState bs, float dt)
    {
        if (!bs.markDurationFinish) bs.OnDurationFinish();
        if (bs.MissToGround)
        {
            bs.missCheckGroundTime += dt;
            if (bs.missCheckGroundTime < MISS_CHECK_GROUND_TIME_MAX && bs.collider.Exists())
            {
                Space.Overlap(bs.collider, colliderResult, groundLayers);
                if (colliderResult.Count == 0) return;
            }
        }
        else if (bs.MissToFreezePos)
        {
            bs.missFreezePosTime -= dt;
            if (bs.missFreezePosTime > 0)
            {
                bs.OnUpdate(dt);
                bs.RefreshRotate(dt, false);
                return;
            }
        }
        RemoveBullet(bs);
    }

    /// <summary>Hits the units that the bullet touches. True when it is spent with that.</summary>
    bool FindHits(BulletState bs, Collider collider)
    {
        bs.OnFrameHitStart();
        Space.Overlap(collider, colliderResult, unitLayers, triggers: true);
        bool isSpent = false;
        foreach (Collider contact in colliderResult)
        {
            if (!battleManager.units.collider2D2Unit.TryGetValue(contact, out UnitState? unit)) continue;
            if (unit.dead || unit.camp == bs.camp || unit.Id == bs.caster.Id || !bs.CanHit(unit) || unit.IsAtkIgnore()) continue;
            isSpent = Hit(bs, unit);
            if (isSpent) break;
        }
        if (isSpent) RemoveBullet(bs);
        bs.OnFrameHitEnd();
        return isSpent;
    }

    static bool Hit(BulletState bs, UnitState unit)
    {
        DLog.Log("Bullet Hit");
        bs.hp--;
        bs.skill.OnHit(unit, bs);
        bs.OnHit(unit);
        unit.OnHit(bs);
        // Kinds that never wear out have given the hit back by now.
        if (bs.hp < 1) return true;
        if (!CommonUtils.CheckRatio(bs.Data.PassRatio))
        {
            bs.hp = 0;
            return true;
        }
        bs.AddHitRecord(unit);
        return false;
    }
}
