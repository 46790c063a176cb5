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

    void UpdateBullet(BulletState bullet, float dt)
    {
        float wait = bullet.atkInterval;
        bullet.atkInterval = wait > 0 ? wait - dt : bullet.Data.AtkInterval;
        for (int i = 0; i < bullet.hitRecords.Count;)
        {
            bullet.ReduceHitRecordTime(i, dt);
            if (bullet.hitRecords[i].timeToCanHit <= Trifle) bullet.hitRecords.RemoveAt(i);
            else i++;
        }
        if (!bullet.MissToFreezePos) bullet.tween(bullet.timeElapsed, dt, bullet, bullet.target);
        if (wait <= 0 && bullet.collider is { Enabled: true } && FindHits(bullet, bullet.collider)) return;

        bullet.duration -= dt;
        bullet.timeElapsed += dt;
        if (bullet.duration > 0) Live(bullet, dt);
        else Outlive(bullet, dt);
    }

    static void Live(BulletState bullet, float dt)
    {
        bullet.OnUpdate(dt);
        bullet.RefreshRotate(dt, false);
        bullet.tweenData.posLast = bullet.GetPosition();
    }

    /// <summary>Ends a bullet whose time is over. Some kinds go on until they meet the ground, or stand for a while.</summary>
    void Outlive(BulletState bullet, float dt)
    {
        if (!bullet.markDurationFinish) bullet.OnDurationFinish();
        if (bullet.MissToGround)
        {
            bullet.missCheckGroundTime += dt;
            if (bullet.missCheckGroundTime < MISS_CHECK_GROUND_TIME_MAX && bullet.collider.Exists())
            {
                Space.Overlap(bullet.collider, colliderResult, groundLayers);
                if (colliderResult.Count == 0) return;
            }
        }
        else if (bullet.MissToFreezePos)
        {
            bullet.missFreezePosTime -= dt;
            if (bullet.missFreezePosTime > 0)
            {
                bullet.OnUpdate(dt);
                bullet.RefreshRotate(dt, false);
                return;
            }
        }
        RemoveBullet(bullet);
    }

    /// <summary>Hits the units that the bullet touches. True when it is spent with that.</summary>
    bool FindHits(BulletState bullet, Collider collider)
    {
        bullet.OnFrameHitStart();
        Space.Overlap(collider, colliderResult, unitLayers, triggers: true);
        bool isSpent = false;
        foreach (Collider contact in colliderResult)
        {
            if (!battleManager.units.collider2D2Unit.TryGetValue(contact, out UnitState? unit)) continue;
            if (unit.dead || unit.camp == bullet.camp || unit.Id == bullet.caster.Id || !bullet.CanHit(unit) || unit.IsAtkIgnore()) continue;
            isSpent = Hit(bullet, unit);
            if (isSpent) break;
        }
        if (isSpent) RemoveBullet(bullet);
        bullet.OnFrameHitEnd();
        return isSpent;
    }

    static bool Hit(BulletState bullet, UnitState unit)
    {
        DLog.Log("Bullet Hit");
        bullet.hp--;
        bullet.skill.OnHit(unit, bullet);
        bullet.OnHit(unit);
        unit.OnHit(bullet);
        // Kinds that never wear out have given the hit back by now.
        if (bullet.hp < 1) return true;
        if (!CommonUtils.CheckRatio(bullet.Data.PassRatio))
        {
            bullet.hp = 0;
            return true;
        }
        bullet.AddHitRecord(unit);
        return false;
    }
}
