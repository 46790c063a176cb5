/*
 * Gives heroes, enemies, survivors and doors one base, so that skills, bullets, bombs, traps and
 * buffs can work on them without knowing which they meet. Skills report their steps through the
 * OnSkill methods, and attacks arrive through the OnHit overloads, InTrap and OnRepel. Several of
 * these hooks have empty bodies, so a subclass overrides just what concerns it. Concrete units
 * have to supply CanTriggerMapPoint and GetName.
 */
using ConfigData;
using Engine.Animation;
using Engine.Physics;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>Whatever can be aimed at, hurt and changed by buffs in a battle, and can own skills.</summary>
public abstract class UnitState
{
    /// <summary>Unique within a battle, from 0.</summary>
    public int Id;
    /// <summary>
    /// Also decides whether a hero can trigger map points, as PlayerCharState.CanTriggerMapPoint
    /// reads it.
    /// </summary>
    public bool dead;

    /// <summary>At most one buff of a type, by the ids of their types.</summary>
    public Dictionary<int, BuffObj> buffs = [];
    /// <summary>
    /// This list can only be filled and emptied, while the buffs and skills fields can be given new
    /// collections. Don't keep a reference to those two for long.
    /// </summary>
    public readonly List<BuffObj> removeBuffs = [];

    /// <summary>In the order learnt.</summary>
    public List<SkillObj> skills = [];

    /// <summary>Effects of cards for skills that the unit doesn't have yet, by skill.</summary>
    public readonly Dictionary<int, List<EffectParam.Data>> waitSkillEffectDic = [];
    public Collider? collider;
    /// <summary>
    /// This and the other nullable view fields may be missing on a unit, so check them before use.
    /// </summary>
    public SceneObject? transAnimator;
    public SkeletonRenderer? spineAnim;
    /// <summary>
    /// bagState, data, unitNumerical and unitLearn are null until assigned, though their types
    /// don't say so. The compiler gives no warning when one is read too early.
    /// </summary>
    public IBagState bagState = null!;
    public UnitData data = null!;
    public UnitNumerical unitNumerical = null!;

    /// <summary>The cards of a hero; others have none.</summary>
    public UnitLearn unitLearn = null!;
    public InvincibleBlinkEffect? blinkEffect;
    public FreezeEffect? freezeEffect;
    public Animator? animator;
    /// <summary>
    /// CharObj has a charState that can point back, so whoever changes one link has to keep the
    /// other in step.
    /// </summary>
    public CharObj? charObj;
    public string name = "";

    /// <summary>Who called the unit into the battle.</summary>
    public SummonerState? summoner;
    /// <summary>
    /// Stored apart from summoner: setting one doesn't change the other, so keep them in agreement.
    /// </summary>
    public bool isSummon;
    /// <summary>
    /// Summoners that belong to this unit's skills. The summoner field points the other way, to the
    /// one that called this unit.
    /// </summary>
    public readonly List<SummonerState> skillSummonerList = [];
    public ERace race;
    public int camp;

    /// <summary>The area of the map to which the unit belongs.</summary>
    public int areaIndex;
    public EFaceSide faceSide;
    public EBattleLayer layer;
    public EUnitState curState;
    public bool isInited;

    /// <summary>The pace of the animation that was asked for last.</summary>
    public float animSpeed = 1;
    public int repelNum;
    /// <summary>
    /// A readonly record struct, so hit points and shield can't be changed in place; assign a whole
    /// new value. For example, resource with { hp = resource.hp - 10 } turns (100, 20) into (90,
    /// 20).
    /// </summary>
    public ChaResource resource;
    public ChaProperty chaProp;
    /// <summary>
    /// Begins at origin, so a new unit has a control state before ReCalcControlState first runs.
    /// </summary>
    public ChaControlState controlState = ChaControlState.origin;

    public static BattleManager BattleManager => throw new NotImplementedException();
    /// <summary>
    /// CharState overrides this with the type from its configuration.
    /// </summary>
    public virtual ECharType CharType => throw new NotImplementedException();
    /// <summary>
    /// Abstract, so that a new kind of unit has to decide. PlayerCharState answers by whether it is
    /// alive, the enemy, survivor and door with false.
    /// </summary>
    public abstract bool CanTriggerMapPoint { get; }
    public virtual float Radius => throw new NotImplementedException();
    public virtual Vector2 Offset => throw new NotImplementedException();
    public bool isMainPlayer => throw new NotImplementedException();
    public SceneObject prefab { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public ReferenceCollector? refCollector => throw new NotImplementedException();

    /// <summary>Seconds in which nothing hurts the unit. A shorter time than the running one changes nothing.</summary>
    public float immuneTime { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool HasNegativeState => throw new NotImplementedException();
    public int NegativeStateCount => throw new NotImplementedException();

    public static void InitStatic() => throw new NotImplementedException();
    public void Init() => throw new NotImplementedException();
    public void SetId(int id) => throw new NotImplementedException();
    public CharState? GetChar() => throw new NotImplementedException();
    public UnitState GetSummonerRootOwner() => throw new NotImplementedException();
    public CharState? GetSummonerOwner() => throw new NotImplementedException();

    public virtual void OnUpdate(float deltaTime) => throw new NotImplementedException();
    public virtual void OnFixedUpdate(float deltaTime) => throw new NotImplementedException();

    // What its skills tell the unit.
    public virtual void OnSkillTrigger(SkillObj skill) { }
    public virtual void OnSkillTriggerRound(SkillObj skill) { }
    public virtual void OnSkillResumeFire(SkillObj skill) { }
    /// <summary>
    /// Boss2CharState overrides this to set NoOnTrigger on its second skill, then calls base. An
    /// override has to keep that call, or the steps of the classes between are lost.
    /// </summary>
    public virtual void OnSkillTriggerEnd(SkillObj skill) { }
    public virtual void OnSkillPauseRound(SkillObj skill) { }
    public virtual void OnSkillRemoveBullet(SkillObj skill) { }

    /// <summary>
    /// skill may be null, for a buff that comes from no skill, so an override can't rely on it;
    /// caster is required.
    /// </summary>
    public virtual void AddBuff(UnitState caster, SkillObj? skill, BuffTemplate.Data buffModel) => throw new NotImplementedException();
    /// <summary>
    /// Returns one buff and not a list, because buffs has a single entry for each type id. The
    /// result may be null.
    /// </summary>
    public BuffObj? GetBuff(int buffTypeId) => throw new NotImplementedException();
    public void RemoveBuff(int buffTypeId) => throw new NotImplementedException();
    public void RemoveBuff(BuffObj buffObj) => throw new NotImplementedException();
    public void RemoveAllBuff() => throw new NotImplementedException();
    public float GetBuffExitTimes(int buffId) => throw new NotImplementedException();
    public void AddBuffExitTimes(int buffId, float time) => throw new NotImplementedException();
    public void ReCalcControlState() => throw new NotImplementedException();
    /// <summary>
    /// Does nothing unless overridden, so a unit without properties to work out can still be told
    /// to recalculate.
    /// </summary>
    public virtual void ReCalcProperty() { }

    /// <summary>
    /// Empty here: hit points and shield change only where a subclass overrides it. Callers may
    /// leave out args, so an override has to cope with its default value.
    /// </summary>
    public virtual void ModResource(ChaResource value, ResourceArgs args = default, bool vibrate = false) { }
    /// <summary>
    /// Bullets, bombs and traps have separate overloads. Overriding one leaves the other two as
    /// they are, so a change for all hits has to be made in three places.
    /// </summary>
    public virtual void OnHit(BulletState bullet) => throw new NotImplementedException();
    public virtual void OnHit(BombObj bomb) => throw new NotImplementedException();
    public virtual void OnHit(TrapObj trap) => throw new NotImplementedException();
    public virtual void InTrap(TrapObj trap) => throw new NotImplementedException();
    /// <summary>
    /// A push has no effect by default; a unit that should give way must override this.
    /// </summary>
    public virtual void OnRepel(Vector2 fromPos, float repelSpeed, Vector2 addDir) { }
    public bool IsHpMax() => throw new NotImplementedException();
    /// <summary>
    /// False unless a subclass says otherwise.
    /// </summary>
    public virtual bool IsAtkIgnore() => false;

    public virtual void Pause() => throw new NotImplementedException();
    public virtual void Resume() => throw new NotImplementedException();
    public virtual void Kill() => throw new NotImplementedException();
    public virtual void OnBeKilled(UnitState unit) => throw new NotImplementedException();
    public virtual void Clear(bool isExitBattle) => throw new NotImplementedException();
    public virtual void OnRelease() => throw new NotImplementedException();
    public void Reset() => throw new NotImplementedException();

    public Vector2 GetPrefabPosition() => throw new NotImplementedException();
    /// <summary>
    /// Skills compare these positions to choose a side: in SurvivorThrowSkill a thrower at X 5 with
    /// a target at X 3 turns left, and at equal X he turns right.
    /// </summary>
    public virtual Vector2 GetPosition() => throw new NotImplementedException();
    public virtual void SetPosition(Vector2 position) => throw new NotImplementedException();
    public virtual void SetFaceSide(EFaceSide faceSide) => throw new NotImplementedException();
    public virtual void SetName() { }
    /// <summary>
    /// Required of each concrete unit, while SetName is optional and empty. CharState simply
    /// returns the name field.
    /// </summary>
    public abstract string GetName();
    /// <summary>
    /// Values come back as object, so the caller must know the type stored under the key, cast to
    /// it and expect null.
    /// </summary>
    public object? GetCustomInfo(string key) => throw new NotImplementedException();
    public void SetCustomInfo(string key, object? value) => throw new NotImplementedException();

    public virtual void LearnSkill(int skillKeyId) => throw new NotImplementedException();
    public void Learn(int id, bool allowLearn) => throw new NotImplementedException();
    /// <summary>
    /// May return null; waitSkillEffectDic is there for card effects whose skill the unit doesn't
    /// have yet.
    /// </summary>
    public SkillObj? GetSkillObj(int skillId) => throw new NotImplementedException();
    public void AddSkillSummoner(SummonerState skillSummoner) => throw new NotImplementedException();
    public void PauseFireSkills() => throw new NotImplementedException();
    public void ResumeFireSkills() => throw new NotImplementedException();

    /// <summary>
    /// With the defaults there is no mixing time, the speed is 1 and the track starts at time 0.
    /// </summary>
    public void SetSpineAnim(int track, string name, bool loop, float mixDuration = 0, float speed = 1, float trackTime = 0) => throw new NotImplementedException();
    /// <summary>
    /// Used after SetSpineAnim on the same track: SurvivorThrowSkill sets "atk" on track 0 without
    /// a loop, then adds a looping "idle2", so the throw is followed by rest.
    /// </summary>
    public void AddSpineAnim(int track, string name, bool loop, float delay = 0) => throw new NotImplementedException();
    public void SetSpineEmpty(int track, float mixDuration) => throw new NotImplementedException();
    public bool HasSpineAnim(string animName) => throw new NotImplementedException();
    public float GetSpineAnimLength(string animName) => throw new NotImplementedException();
    public void SetSpineAlpha(float alpha) => throw new NotImplementedException();
    public void SetAnimatorAnim(string name, float speed) => throw new NotImplementedException();
    public void RefreshAnimSpeed(float speed) => throw new NotImplementedException();
    public void RefreshBattleSpeed() => throw new NotImplementedException();
    /// <summary>
    /// Null stands for a missing point, so a caller needs a fallback. SpinePoints.PointAt takes
    /// GetPosition() then.
    /// </summary>
    public virtual SceneObject? GetSpinePoint(string name) => throw new NotImplementedException();
    public SceneObject? GetWeaponPointFire() => throw new NotImplementedException();
    public SceneObject? GetWeaponPointShell() => throw new NotImplementedException();
    public float GetScale() => throw new NotImplementedException();
    public void UpdateBoneRotation(Vector2 targetPos) => throw new NotImplementedException();
    public void ResetBoneRotation() => throw new NotImplementedException();
    public void UpdateDirIKPosition(Vector2 targetPos) => throw new NotImplementedException();
    public void ResetDirIKPosition() => throw new NotImplementedException();
    /// <summary>
    /// Skeleton events come with their track entry, so an override can tell which animation sent
    /// them. Animator events go to HandleAnimatorEvent, which gets names only.
    /// </summary>
    public virtual void HandleSpineAnimEvent(TrackEntry trackEntry, string e) => throw new NotImplementedException();
    public virtual void HandleSpineAnimComplete(TrackEntry trackEntry) => throw new NotImplementedException();
    public virtual void HandleAnimatorEvent(string animName, string animEvent) => throw new NotImplementedException();
    public void PlayHitEffect(string effectPath) => throw new NotImplementedException();
    public static void PlayHitSound(string soundName) => throw new NotImplementedException();
    /// <summary>
    /// value may be null here, while the overload below takes no text at all.
    /// </summary>
    public void ShowTips(string? value, ResourceArgs args) => throw new NotImplementedException();
    public void ShowTips(ResourceArgs args) => throw new NotImplementedException();
    public void Blink(float time) => throw new NotImplementedException();
    /// <summary>
    /// Takes a switch and not a time, so whoever turns it on must also turn it off; Blink is given
    /// its length at the start.
    /// </summary>
    public void Freeze(bool open) => throw new NotImplementedException();
}
