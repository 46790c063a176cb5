/*
 * Holds the state of one skill of one unit, together with the hooks that special skills override
 * for set-up, updates, triggering, rounds, hits and upgrades. Logic.CreateSkill returns it for a
 * class name, and OnInit then takes the owner and the row. ParamSkill derives from it to add
 * parameters of its own. The state fields are public, so other battle code can change them between
 * two updates.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>One skill of one unit: waits, aims, fires round by round.</summary>
public class SkillObj
{
    /// <summary>
    /// Both row references start out null in spite of their types, as does owner below: assign them
    /// before any code reads them.
    /// </summary>
    public Skill.Data baseData = null!;
    public Skill.Data Data = null!;
    public float cd;
    /// <summary>
    /// round starts at 1 and extraRound at 0, so a new skill stands in its first round with nothing
    /// extra.
    /// </summary>
    public int round = 1, extraRound;
    public bool rounding;
    /// <summary>
    /// False unless a derived skill overrides it. It has no setter, so the choice belongs to the
    /// class and not to a single moment of play.
    /// </summary>
    public virtual bool KeepRound => false;
    /// <summary>
    /// The pause of the skill and the pause of its rounds are two flags with two pairs of methods,
    /// so either can hold without the other.
    /// </summary>
    public bool isFire, isPause, isPauseRound, isDestroy;
    public UnitState owner = null!;
    /// <summary>
    /// May be null, as may triggerBullet and summoner below, so check them before use.
    /// </summary>
    public UnitState? target;
    public BulletState? triggerBullet;
    public bool KeepTarget, NoOnTrigger;
    public SummonerState? summoner;
    /// <summary>
    /// The list object stays the same for the skill's whole life and only its contents change.
    /// Whoever keeps a reference sees later changes, and must not add or remove bullets while going
    /// through it.
    /// </summary>
    public readonly List<BulletState> fireBulletList = [];
    public readonly List<BaseEffect> effectList = [];
    public bool effectAdded;

    public int WeaponSkillId => throw new NotImplementedException();
    public float CdMax => throw new NotImplementedException();
    public float FindRange => throw new NotImplementedException();
    public bool IsCdFinish => throw new NotImplementedException();

    /// <summary>
    /// Static, so it concerns skills as a whole and needs no instance or owner.
    /// </summary>
    public static void InitStatic() => throw new NotImplementedException();

    public virtual void OnInit(UnitState owner, Skill.Data data) => throw new NotImplementedException();
    public virtual void OnUpdate(float deltaTime) => throw new NotImplementedException();
    public virtual void OnFixedUpdate(float deltaTime) => throw new NotImplementedException();
    public virtual bool CheckTrigger() => throw new NotImplementedException();
    public virtual void RefreshTarget() => throw new NotImplementedException();
    public virtual void OnTrigger() => throw new NotImplementedException();
    public virtual void OnTriggerEnd() => throw new NotImplementedException();
    public virtual void AddBullet() => throw new NotImplementedException();
    public virtual void RoundEnd() => throw new NotImplementedException();
    public virtual void OnOwnerHpChanged() => throw new NotImplementedException();
    /// <summary>
    /// Not virtual, unlike OnOwnerHpChanged: a derived skill cannot override it.
    /// </summary>
    public void OnOwnerShieldChanged(int lastShield) => throw new NotImplementedException();
    /// <summary>
    /// The two OnHit overloads are told apart by what struck, a bullet or a bomb. A derived skill
    /// that reacts to both has to override both.
    /// </summary>
    public virtual void OnHit(UnitState target, BulletState bullet) => throw new NotImplementedException();
    public virtual void OnHit(UnitState target, BombObj bomb) => throw new NotImplementedException();
    /// <summary>
    /// Empty here, so an override loses nothing by leaving out the base call.
    /// </summary>
    public virtual void OnSpineAnimComplete(string animName) { }
    public virtual void OnEvent(string animName, string key) => throw new NotImplementedException();
    public virtual void InTrap(TrapObj trap) => throw new NotImplementedException();
    public virtual void OnUpgrade() => throw new NotImplementedException();
    public virtual void Destroy() => throw new NotImplementedException();

    public void ResetCD() => throw new NotImplementedException();
    public void FinishCD() => throw new NotImplementedException();
    public void ReduceCD(float reduce) => throw new NotImplementedException();
    public void PauseRound() => throw new NotImplementedException();
    public void ResumeRound() => throw new NotImplementedException();
    public void Pause() => throw new NotImplementedException();
    public void Resume() => throw new NotImplementedException();
    public void Reset() => throw new NotImplementedException();
    /// <summary>
    /// The parameter admits null, so the target field can be passed as it is.
    /// </summary>
    public bool IsTargetInRange(UnitState? unit) => throw new NotImplementedException();
    public void RefreshBulletTransform() => throw new NotImplementedException();
    public void AddExtSkillKeyId(int keyId) => throw new NotImplementedException();
    /// <summary>
    /// Takes the same kind of key as AddExtSkillKeyId, so whoever adds one has to keep it in order
    /// to remove it.
    /// </summary>
    public void RemoveExtSkillKeyId(int keyId) => throw new NotImplementedException();
    public void AddEffectParam(EffectParam.Data row) => throw new NotImplementedException();
    public void ClearEffectParam() => throw new NotImplementedException();
}
