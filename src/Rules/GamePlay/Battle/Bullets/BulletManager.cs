using ConfigData;
using Engine.Drawing;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Owns all bullets of a battle: makes them, moves them, finds whom they hit, and takes them out.</summary>
public sealed partial class BulletManager : IBattleModule
{
    readonly List<BulletState> bullets = [];

    /// <summary>Made since the last frame; they start at its end.</summary>
    readonly List<BulletState> addBullets = [];
    readonly List<BulletState> removeBullets = [];

    /// <summary>Gone bullets by kind, for new ones.</summary>
    readonly Dictionary<string, Queue<BulletState>> spareBullets = [];

    /// <summary>Seconds until a gone bullet may become a new one: a hit may still speak of it for a moment.</summary>
    const float SpareAfter = 1;

    /// <summary>The distance between two bullets that are fired side by side.</summary>
    const float VolleySpacing = 0.15f;

    /// <summary>The fight is over, and no bullet is seen any more: a shot that was due by then still leaves its gun.</summary>
    bool isHidden;

    public override void Init(BattleArgs args)
    {
        base.Init(args);
        unitLayers = ~Layers.Mask(Constants.LAYER_ROOM, Constants.LAYER_GROUND, Constants.LAYER_GROUND_HOLE, Constants.LAYER_BULLET, Constants.LAYER_COLLIDER_CHECK);
        groundLayers = Layers.Mask(Constants.LAYER_GROUP_GROUND);
    }

    /// <summary>Fires the row's bullets side by side, across the direction.</summary>
    /// <param name="so">The skill that fires.</param>
    /// <param name="b">The row, shared by all its bullets.</param>
    /// <param name="pos">The middle of the volley.</param>
    /// <param name="dir">Where they fly, of any length; zero when their kind knows better.</param>
    /// <param name="target">At whom they aim.</param>
    /// <param name="fromBullet">The bullet from which they come.</param>
    /// <param name="bulletObj">An object of the caster that is to be the bullet, in place of one from the pool.</param>
    /// <param name="made">Gets the new bullets.</param>
    public void AddBullet(
        SkillObj so, Bullet.Data b, Vector2 pos, Vector2 dir, UnitState? target, BulletState? fromBullet = null, SceneObject? bulletObj = null, List<BulletState>? made = null)
    {
        Vector2 across = Utils.Direction(new(-dir.Y, dir.X)) * VolleySpacing;
        for (int index = 0; index <= b.VolleyNum; index++)
        {
            BulletState bullet = AddOneBullet(so, b, pos + across * (index - b.VolleyNum * 0.5f), dir, target, index, fromBullet, bulletObj);
            made?.Add(bullet);
        }
    }

    public BulletState AddOneBullet(
        SkillObj so, Bullet.Data b, Vector2 pos, Vector2 dir, UnitState? target, int index, BulletState? fromBullet = null, SceneObject? bulletObj = null)
    {
        SceneObject thing = bulletObj ?? TakePrefab(so, b, pos);
        if (bulletObj != null) thing.GetOrAdd<SortingGroup>().Order = BattleRoot.GetSortingOrder(EBattleLayer.Bullet);
        thing.SetActive(!isHidden);

        BulletState bullet = TakeSpare(b.Logic ?? "");
        bullet.caster = so.owner;
        bullet.skill = so;
        bullet.tween = tweenDict.GetValueOrDefault(b.PathType, StayTween);
        bullet.tweenData.dir = Utils.Direction(dir);
        bullet.tweenData.posLast = thing.Position;
        bullet.tweenData.posStart = pos;
        bullet.duration = bullet.fullDuration = b.Duration;
        bullet.SetPrefab(thing);
        // Out of the pool it comes with the pace at which its last bullet flew.
        bullet.RefreshBattleSpeed();
        bullet.fromPool = bulletObj == null;
        bullet.side = so.owner.race;
        bullet.camp = so.owner.camp;
        bullet.refCollector = thing.Get<ReferenceCollector>();
        bullet.collider = bullet.refCollector?.GetComp<Collider>("collider");
        bullet.target = target;
        bullet.baseData = b;
        bullet.atkInterval = b.AtkInterval;
        bullet.hp = b.PassNum + 1;
        bullet.ReCalcData();
        bullet.OnCreate(index, fromBullet);
        so.OnCreateBullet(bullet);
        addBullets.Add(bullet);
        return bullet;
    }

    public void RemoveBullet(BulletState bs)
    {
        if (bs.waitRemove) return;
        bs.waitRemove = true;
        ForceRemoveBullet(bs);
    }

    /// <summary>Takes a bullet out in any case. It moves and hits until then.</summary>
    public void ForceRemoveBullet(BulletState bs)
    {
        if (!removeBullets.Contains(bs)) removeBullets.Add(bs);
    }

    public void RefreshBattleSpeed()
    {
        foreach (BulletState bullet in bullets) bullet.RefreshBattleSpeed();
        foreach (BulletState bullet in addBullets) bullet.RefreshBattleSpeed();
        foreach (BulletState bullet in removeBullets) bullet.RefreshBattleSpeed();
    }

    public override void Pause()
    {
        foreach (BulletState bullet in bullets) bullet.Pause();
        foreach (BulletState bullet in addBullets) bullet.Pause();
        foreach (BulletState bullet in removeBullets) bullet.Pause();
    }

    public override void Resume()
    {
        foreach (BulletState bullet in bullets) bullet.Resume();
        foreach (BulletState bullet in addBullets) bullet.Resume();
        foreach (BulletState bullet in removeBullets) bullet.Resume();
    }

    /// <summary>The fight is over, and what still flies would hang in the air.</summary>
    public void Hide()
    {
        isHidden = true;
        foreach (BulletState bullet in bullets.Concat(addBullets))
            if (bullet.prefab.Exists()) bullet.prefab.SetActive(false);
    }

    public override void FixedUpdate(float dt) { }

    public override void ExitBattle()
    {
        foreach (BulletState bullet in bullets)
        {
            bullet.ExitBattle();
            ReleasePrefab(bullet);
        }
        foreach (BulletState bullet in addBullets) bullet.ExitBattle();
        foreach (BulletState bullet in removeBullets) bullet.ExitBattle();
        bullets.Clear();
        addBullets.Clear();
        removeBullets.Clear();
        spareBullets.Clear();
    }

    /// <summary>Gives a pooled object back; one of the caster's own is switched off.</summary>
    public static void ReleasePrefab(BulletState bs)
    {
        if (!bs.prefab.Exists()) return;
        if (bs.fromPool) FadeRelease.Release(bs.prefab);
        else bs.prefab.SetActive(false);
        bs.prefab = null;
    }

    static SceneObject TakePrefab(SkillObj so, Bullet.Data b, Vector2 pos)
    {
        SceneObject thing = PoolManager.Get(b.Prefab!, EPoolType.Battle)!;
        // What flies at the hero has to be seen.
        thing.SetParent(BattleRoot.GetLayer(so.owner.camp == (int)Camp.Player ? BattleRoot.BehindHero : EBattleLayer.Bullet), false);
        thing.Position = pos;
        thing.LocalScale = new(so.Data.BulletScale, so.Data.BulletScale);
        thing.LocalAngle = 0;
        return thing;
    }

    BulletState TakeSpare(string kind)
    {
        if (!spareBullets.TryGetValue(kind, out Queue<BulletState>? spares) || !spares.TryPeek(out BulletState? oldest)
            || battleManager.data.totalTime - oldest.RemovedAt < SpareAfter) return Logic.CreateBullet(kind);
        spares.Dequeue();
        oldest.Renew();
        return oldest;
    }

    void PutSpare(BulletState bullet)
    {
        string kind = bullet.baseData.Logic ?? "";
        if (!spareBullets.TryGetValue(kind, out Queue<BulletState>? spares)) spareBullets[kind] = spares = [];
        bullet.RemovedAt = battleManager.data.totalTime;
        spares.Enqueue(bullet);
    }
}
