using Engine.Animation;
using Engine.Behaviours;
using Engine.Physics;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>Whatever can be aimed at, hurt and changed by buffs in a battle, and can own skills.</summary>
public abstract partial class UnitState
{
    static BattleManager battleManager = null!;

    /// <summary>What skills and effects have noted on the unit; null as long as that is nothing.</summary>
    Dictionary<string, object?>? customInfoDic;
    SceneObject _prefab = null!;
    Vector2 lastPlace;
    float _immuneTime;

    /// <summary>Unique within a battle, from 0.</summary>
    public int Id;
    public bool dead;
    public Collider? collider;
    public SceneObject? transAnimator;
    public SkeletonRenderer? spineAnim;
    public IBagState bagState = null!;
    public UnitData data = null!;
    public UnitNumerical unitNumerical = null!;

    /// <summary>The cards of a hero; others have none.</summary>
    public UnitLearn unitLearn = null!;
    public InvincibleBlinkEffect? blinkEffect;
    public FreezeEffect? freezeEffect;
    public Animator? animator;
    public CharObj? charObj;
    public HpBar? hpBar;

    /// <summary>Shows while the unit has a shield.</summary>
    public SceneObject? goShield;
    public string name = "";

    /// <summary>The unit's objects have gone back, and may serve others already.</summary>
    public bool isReleased { get; private set; }

    /// <summary>Who called the unit into the battle.</summary>
    public SummonerState? summoner;
    public bool isSummon;
    public ERace race;
    public int camp;

    /// <summary>The area of the map to which the unit belongs.</summary>
    public int areaIndex;
    public EFaceSide faceSide;
    public EBattleLayer layer;
    public EUnitState curState;
    public bool isInited;

    /// <summary>How often the unit has been knocked back.</summary>
    public int repelNum;
    public ChaResource resource;
    public ChaProperty chaProp;
    public ChaControlState controlState = ChaControlState.origin;

    /// <summary>Decides what an opponent of a match does, by what stands on its blackboard. Others have none.</summary>
    public BehaviourTree? treeOwner;
    public Blackboard? blackboard;

    public static BattleManager BattleManager => battleManager;

    public virtual ECharType CharType => ECharType.None;

    /// <summary>Whether the unit sets off what lies in wait on the map.</summary>
    public abstract bool CanTriggerMapPoint { get; }
    public virtual float Radius => 0;

    /// <summary>Where the middle of the body lies from the unit's place.</summary>
    public virtual Vector2 Offset => Vector2.Zero;

    /// <summary>The player's own hero, and what else is on his side.</summary>
    public bool isMainPlayer => race == ERace.Player && camp == (int)Camp.Player;

    /// <summary>The object that shows the unit.</summary>
    public SceneObject prefab
    {
        get => _prefab;
        set
        {
            _prefab = value;
            refCollector = value.Get<ReferenceCollector>();
        }
    }

    public ReferenceCollector? refCollector { get; private set; }

    /// <summary>Seconds in which nothing hurts the unit. A shorter time than the running one changes nothing.</summary>
    public float immuneTime
    {
        get => _immuneTime;
        set
        {
            _immuneTime = MathF.Max(_immuneTime, value);
            blinkEffect?.ActivateInvincible(_immuneTime);
        }
    }

    public static void InitStatic() => battleManager = BattleManager.Instance;

    public void Init() => repelNum = 0;

    public void SetId(int id)
    {
        Id = id;
        SetName();
    }

    public CharState? GetChar() => this as CharState;

    /// <summary>Who stands at the beginning of the chain of those who called each other.</summary>
    public UnitState GetSummonerRootOwner() => summoner?.rootOwner ?? this;

    public CharState? GetSummonerOwner() => (summoner?.owner ?? this).GetChar();

    public virtual void OnUpdate(float deltaTime)
    {
        if (dead) return;
        if (_immuneTime > 0) _immuneTime -= deltaTime;
        // A skill may teach its owner another one.
        for (int i = 0; i < skills.Count; i++) skills[i].OnUpdate(deltaTime);
        treeOwner?.Tick(deltaTime);
    }

    public virtual void OnFixedUpdate(float deltaTime)
    {
        if (dead) return;
        for (int i = 0; i < skills.Count; i++) skills[i].OnFixedUpdate(deltaTime);
        StepBuffs(deltaTime);
    }

    // What its skills tell the unit.
    public virtual void OnSkillTrigger(SkillObj skill) { }
    public virtual void OnSkillTriggerRound(SkillObj skill) { }
    public virtual void OnSkillResumeFire(SkillObj skill) { }
    public virtual void OnSkillTriggerEnd(SkillObj skill) { }
    public virtual void OnSkillPauseRound(SkillObj skill) { }
    public virtual void OnSkillRemoveBullet(SkillObj skill) { }

    /// <summary>Changes hit points and shield.</summary>
    /// <param name="vibrate">Lets the device shake when it hurts the player's own hero.</param>
    public virtual void ModResource(ChaResource value, ResourceArgs args = default, bool vibrate = false) { }

    public virtual void InTrap(TrapObj trap)
    {
        for (int i = 0; i < skills.Count; i++) skills[i].InTrap(trap);
    }

    /// <summary>Knocks the unit back.</summary>
    public virtual void OnRepel(Vector2 fromPos, float repelSpeed, Vector2 addDir) { }

    public virtual void ReCalcProperty() { }

    public bool IsHpMax() => resource.hp >= chaProp.hp;

    /// <summary>Nobody aims at the unit.</summary>
    public virtual bool IsAtkIgnore() => false;

    public virtual void Kill()
    {
        dead = true;
        Clear(false);
        MessageCenter.Broadcast(MessageConst.BattleUnitDead, [this]);
        RemoveAllBuff();
    }

    /// <summary>Called when the unit has killed another one, in spite of the name.</summary>
    public virtual void OnBeKilled(UnitState unit) => MessageCenter.Broadcast(MessageConst.BattleUnitKillOther, [this, unit]);

    /// <summary>Ends skills and what was learnt. Heroes may come back to life: they keep both until the battle ends.</summary>
    public virtual void Clear(bool isExitBattle)
    {
        if (!isExitBattle && race == ERace.Player && !isSummon && (battleManager.battleType == EBattleType.PVE || camp == (int)Camp.Player)) return;
        foreach (SkillObj skill in skills)
        {
            skill.Destroy();
            if (isExitBattle) skill.ClearEffectParam();
        }
        unitLearn?.ExitBattle();
        if (!isExitBattle) return;
        waitSkillEffectDic.Clear();
        foreach (GemEffect effect in gemEffects)
        {
            effect.Destroy();
            effect.Reset();
        }
        gemEffects.Clear();
    }

    /// <summary>Gives back all that the unit has. Works once: the battle may end while a dead unit still fades.</summary>
    public virtual void OnRelease()
    {
        if (isReleased) return;
        lastPlace = GetPrefabPosition();
        isReleased = true;
        Clear(true);
        battleManager.units.RemoveUnit(this);
        ReleaseBody();
        treeOwner?.Owner.Destroy();
        blackboard?.Owner.Destroy();
    }

    /// <summary>Gives back the object that shows the unit, with all effects on it.</summary>
    protected void ReleaseBody()
    {
        foreach (SceneObject effect in hitEffectList) PoolManager.Release(effect);
        hitEffectList.Clear();
        FadeRelease.Release(prefab);
    }

    /// <summary>Brings the unit back to life.</summary>
    public void Reset()
    {
        dead = false;
        foreach (SkillObj skill in skills) skill.Reset();
    }

    /// <summary>Where the unit is, or was when it went: its object may show another one by then.</summary>
    public Vector2 GetPrefabPosition() => isReleased ? lastPlace : _prefab.Exists() ? _prefab.Position : Vector2.Zero;

    public virtual Vector2 GetPosition() => GetPrefabPosition();

    public virtual void SetPosition(Vector2 position)
    {
        if (controlState.canMove) prefab.Position = position;
    }

    public virtual void SetName() { }
    public abstract string GetName();

    /// <summary>Lets the unit do something after so many seconds of battle time, unless it is dead by then.</summary>
    public BattleTimer? After(float seconds, Action action, string debugKey) => BattleTimerMgr.AddSingleTimer(seconds, () =>
    {
        if (!dead) action();
    }, false, debugKey);

    /// <summary>Values that skills and effects keep on the unit.</summary>
    public object? GetCustomInfo(string key) => customInfoDic?.GetValueOrDefault(key);

    public void SetCustomInfo(string key, object? value) => (customInfoDic ??= [])[key] = value;
}
