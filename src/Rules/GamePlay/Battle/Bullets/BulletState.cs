using ConfigData;
using Engine.Animation;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>
/// Whatever an attack sends out or leaves in the air: shots, swings, flames, clouds. Kinds say what it does besides flying and
/// hitting. <see cref="BulletManager"/> uses bullets again, so a kind sets everything of its own in <see cref="OnCreate"/>.
/// </summary>
public partial class BulletState
{
    protected static BattleManager battleManager = null!;

    readonly List<BulletHitRecord> ownHitRecords = [];

    /// <summary>All that moves in it: what one sees keeps pace with what hits.</summary>
    readonly List<Animator> animators = [];

    /// <summary>Hits left; below 1 the bullet is spent.</summary>
    public int hp = 1;

    /// <summary>On its way out: nothing moves it any more.</summary>
    public bool waitRemove;
    public SceneObject? prefab;
    public Animator? animator;

    /// <summary>The object comes from the pool; else it is part of the caster.</summary>
    public bool fromPool;
    public ReferenceCollector? refCollector;
    public Collider? collider;
    public ERace side;

    /// <summary>Units of this camp are never hit.</summary>
    public int camp;
    public SkillObj skill = null!;
    public readonly BulletTweenData tweenData = new();

    /// <summary>Seconds that the bullet still has to live.</summary>
    public float duration;

    /// <summary>Seconds that the bullet lives in all.</summary>
    public float fullDuration;

    /// <summary>Seconds until the next look for hits.</summary>
    public float atkInterval;
    public float timeElapsed;
    public Bullet.Data baseData = null!;
    /// <summary>Upgrades: rows whose numbers are added to those of <see cref="baseData"/>.</summary>
    public readonly List<int> extBulletKeyIdList = [];
    public UnitState caster = null!;
    public BulletTween tween = null!;
    public UnitState? target;
    public float missCheckGroundTime, missFreezePosTime;
    public bool markDurationFinish;

    /// <summary>Units hit a short while ago. Bullets that act as one share the list.</summary>
    public List<BulletHitRecord> hitRecords;
    public ExtendDamageData extendDamageData;

    public BulletState() => hitRecords = ownHitRecords;

    /// <summary>The row in force: <see cref="baseData"/>, or a copy of it with the extensions on top.</summary>
    public Bullet.Data Data { get; private set; } = null!;

    /// <summary>After its life it flies on until it meets the ground.</summary>
    public bool MissToGround { get; protected set; }

    /// <summary>After its life it stays where it is for <see cref="missFreezePosTime"/>, and still hits.</summary>
    public bool MissToFreezePos { get; protected set; }

    public float RealSpeed => MathF.Max(0, Data.Speed);
    public float RealRotateSpeed => MathF.Max(0, Data.RotateSpeed * (Data.RotateSpeed2 + 1));

    /// <summary>Battle time at which the bullet was gone.</summary>
    internal float RemovedAt { get; set; }

    public static void InitStatic() => battleManager = BattleManager.Instance;

    /// <summary>A door at which the bullet aims can be hit over and over.</summary>
    public virtual bool CanHit(UnitState unit)
    {
        if (target is { CharType: ECharType.Door } && unit.CharType == ECharType.Door) return true;
        foreach (BulletHitRecord record in hitRecords)
            if (record.target == unit) return false;
        return true;
    }

    public virtual void ReduceHitRecordTime(int index, float time) => hitRecords[index] = hitRecords[index] with { timeToCanHit = hitRecords[index].timeToCanHit - time };

    public virtual void OnUpdate(float dt) { }

    /// <summary>Overrides call the base first.</summary>
    /// <param name="index">The bullet's place among those fired side by side.</param>
    /// <param name="fromBullet">The bullet from which this one comes.</param>
    public virtual void OnCreate(int index, BulletState? fromBullet)
    {
        waitRemove = markDurationFinish = false;
        extendDamageData = default;
    }

    public virtual void OnStart()
    {
        prefab!.Get<ParticleCollector>()?.ReStart();
        RefreshRotate(0, true);
    }

    public virtual void Pause() => SetPace(0);

    public virtual void Resume() => RefreshBattleSpeed();
    public virtual void ExitBattle() => RefreshBattleSpeed();

    // Around each look for hits.
    public virtual void OnFrameHitStart() { }
    public virtual void OnFrameHitEnd() { }

    public virtual void OnHit(UnitState unit) { }
    public virtual void OnDurationFinish() => markDurationFinish = true;
    public virtual void OnRemove() => skill.RemoveBullet(this);

    /// <summary>The skill's bullets may have another size now.</summary>
    public virtual void RefreshTransform() { }

    /// <summary>An event of the caster's animation.</summary>
    public virtual void OnCasterEvent(string animName, string eventName) { }

    public Vector2 GetPosition() => prefab!.Position;
    public void SetPosition(Vector2 position) => prefab!.Position = position;
    public float GetCurRotate() => prefab!.LocalAngle;

    public void SetPrefab(SceneObject thing)
    {
        prefab = thing;
        animator = thing.Get<Animator>();
        animators.Clear();
        thing.GetAllBelow(animators, alsoInactive: true);
    }

    public void RefreshBattleSpeed() => SetPace(battleManager.data.Speed);

    public void AddHitRecord(UnitState unit) => hitRecords.Add(new(unit, Data.SameHitInterval));

    public void AddExtBulletKeyId(int key)
    {
        extBulletKeyIdList.Add(key);
        ReCalcData();
    }

    public void RemoveExtBulletKeyId(int key)
    {
        extBulletKeyIdList.Remove(key);
        ReCalcData();
    }

    public void ReCalcData()
    {
        Data = baseData;
        if (extBulletKeyIdList.Count == 0) return;
        Data = Bullet.Copy(baseData)!;
        foreach (int key in extBulletKeyIdList)
            if (Bullet.Get(key) is { } extension) Data += extension;
    }

    /// <summary>Forgets the last life.</summary>
    internal void Renew()
    {
        hitRecords = ownHitRecords;
        hitRecords.Clear();
        extBulletKeyIdList.Clear();
        MissToGround = MissToFreezePos = false;
        missCheckGroundTime = missFreezePosTime = timeElapsed = 0;
        tweenData.startAngle = 0;
        tweenData.followPoint = Constants.BATTLE_POINT_MIDDLE_KEY;
    }

    /// <summary>Lets the bullet stay where its flight has ended, and go on hitting; 0 ends it there.</summary>
    protected void StandStill(float seconds)
    {
        missFreezePosTime = seconds;
        MissToFreezePos = seconds > 0;
    }

    protected void SetScale(float scale) => prefab!.LocalScale = new(scale, scale);

    /// <summary>Art that faces left, turned to one side.</summary>
    protected void FaceTo(bool right) => prefab!.LocalScale = new(right ? -1 : 1, 1);

    void SetPace(float pace)
    {
        foreach (Animator one in animators)
            if (one.Exists()) one.Speed = pace;
    }
}
