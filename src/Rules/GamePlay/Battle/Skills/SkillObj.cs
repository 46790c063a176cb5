using System.Diagnostics;
using ConfigData;

namespace GamePlay.Battle;

/// <summary>
/// One skill of one unit. It waits for its cooldown, aims, fires round by round, and tells its effects all that happens. What a
/// round fires, and what ends it, is up to the kinds.
/// </summary>
public partial class SkillObj
{
    protected static BattleManager battleManager = null!;

    /// <summary>Upgrades: rows whose numbers are added to those of <see cref="baseData"/>.</summary>
    readonly List<int> extSkillKeyIdList = [];

    /// <summary>The owner's own row: cards let it grow.</summary>
    public Skill.Data baseData = null!;

    /// <summary>Seconds until the skill can fire again.</summary>
    public float cd;

    /// <summary>The round at hand, from 1.</summary>
    public int round = 1;

    /// <summary>Rounds beyond those of the row, used up one by one.</summary>
    public int extraRound;
    public float roundCd;

    /// <summary>A round has begun and isn't over yet.</summary>
    public bool rounding;

    /// <summary>Between the first round and the last.</summary>
    public bool isFire;

    /// <summary>The owner can't use skills now.</summary>
    public bool isPause;

    /// <summary>Interrupted between two rounds, to go on later.</summary>
    public bool isPauseRound;
    public bool isDestroy;
    public UnitState owner = null!;
    public UnitState? target;

    /// <summary>The bullet that set the skill off, when one did.</summary>
    public BulletState? triggerBullet
    {
        get;
        set
        {
            field = value;
            if (value != null) triggerPlace = value.GetPosition();
        }
    }

    /// <summary>Where <see cref="triggerBullet"/> was then: it may be gone by the next round.</summary>
    protected Vector2 triggerPlace { get; private set; }

    /// <summary>Stays with a living target instead of looking for a new one each round.</summary>
    public bool KeepTarget;

    /// <summary>Only the owner starts it.</summary>
    public bool NoOnTrigger;
    public SummonerState? summoner;
    public readonly List<BulletState> fireBulletList = [];
    public readonly List<BaseEffect> effectList = [];

    /// <summary>A new effect has come: the battle screen looks and clears it.</summary>
    public bool effectAdded;

    /// <summary>The row in force: <see cref="baseData"/>, or a copy of it with the extensions on top.</summary>
    public Skill.Data Data { get; private set; } = null!;

    /// <summary>Without a target the rounds pause instead of ending.</summary>
    public virtual bool KeepRound => false;

    /// <summary>What the owner's weapon makes of his attack.</summary>
    public float WeaponAtkDelta { get; private set; }

    /// <summary>The weapon to which the skill counts.</summary>
    public int WeaponSkillId => Data.TypeSkillId != 0 ? Data.TypeSkillId : Data.SkillId;
    public float FindRange => Data.FindRange != 0 ? Data.FindRange : Data.AtkRange;
    public bool IsCdFinish => cd <= 0;
    public float CdMax => MathF.Max(Data.Cd * (1 + Data.CdDelta + (owner.data?.AtkSpeedDelta ?? 0)), Constants.CHARACTER_PROPERTY_MIN_CD);

    /// <summary>What the effects add to the factor on the next hit's damage.</summary>
    internal float AtkFinalDelta
    {
        get
        {
            float sum = 0;
            foreach (BaseEffect effect in effectList) sum += effect.GetKey(EEffectInfoKey.AtkFinalDelta);
            return sum;
        }
    }

    /// <summary>The kind's name in the log.</summary>
    protected virtual string Label => "";

    /// <summary>The owner's row of what the skill fires.</summary>
    internal Bullet.Data? BulletRow => battleManager.propertyManager.GetBulletProp(owner.Id, Data.BulletKeyId);

    public static void InitStatic() => battleManager = BattleManager.Instance;

    public virtual void OnInit(UnitState owner, Skill.Data data)
    {
        (this.owner, baseData) = (owner, data);
        KeepTarget = NoOnTrigger = isFire = isPause = isPauseRound = isDestroy = false;
        effectList.Clear();
        ReCalcData();
        Say("{0}初始化");
        cd = Data.FirstCd;
        WeaponAtkDelta = owner.race == ERace.Enemy ? 1 : WeaponManager.Instance.GetWeaponAtkDelta(WeaponSkillId);
        if (data.SummonerKeyId == 0 || battleManager.propertyManager.GetSummonerProp(owner.Id, data.SummonerKeyId) is not { } row) return;
        summoner = Logic.CreateSummoner(row.Logic);
        summoner.Init(row, owner, this);
    }

    public virtual void OnUpdate(float deltaTime)
    {
        if (isDestroy || isPause) return;
        for (int i = 0; i < effectList.Count; i++) effectList[i].Update(deltaTime);
        summoner?.OnUpdate(deltaTime);
    }

    /// <summary>The owner has learnt an upgrade.</summary>
    public virtual void OnUpgrade()
    {
        ReCalcData();
        summoner?.OnUpgrade();
    }

    /// <summary>Ends the skill. What it has fired flies on; what its owner strikes with is a part of him, and ends too.</summary>
    public virtual void Destroy()
    {
        foreach (BulletState bullet in fireBulletList)
            if (!bullet.fromPool) battleManager.bullets.RemoveBullet(bullet);
        isFire = isPauseRound = false;
        isDestroy = true;
        cd = float.MaxValue;
        fireBulletList.Clear();
    }

    /// <summary>The owner is back to life.</summary>
    public void Reset()
    {
        isDestroy = false;
        foreach (BaseEffect effect in effectList) effect.Reset();
    }

    public void ResetCD() => cd = CdMax;
    public void FinishCD() => cd = 0;

    public void ReduceCD(float reduce)
    {
        cd -= reduce;
        MessageCenter.Broadcast(MessageConst.SkillReduceCD, [Data.SkillId, reduce]);
    }

    public bool IsTargetInRange(UnitState? unit) => unit != null && Vector2.Distance(unit.GetPosition(), owner.GetPosition()) <= FindRange;

    /// <summary>What it fires can hit somebody who is so high above or below its owner.</summary>
    public virtual bool ReachesHeightOf(CharState unit) =>
        Array.IndexOf(Data.FindType, EFindTarget.NearlyOnFloor) < 0 || UnitManager.IsOnFloor(owner.GetPosition().Y, unit);

    public void RefreshBulletTransform()
    {
        foreach (BulletState bullet in fireBulletList) bullet.RefreshTransform();
    }

    public void AddExtSkillKeyId(int keyId)
    {
        extSkillKeyIdList.Add(keyId);
        ReCalcData();
    }

    public void RemoveExtSkillKeyId(int keyId)
    {
        extSkillKeyIdList.Remove(keyId);
        ReCalcData();
    }

    public virtual void ReCalcData()
    {
        Data = baseData;
        if (extSkillKeyIdList.Count == 0) return;
        Data = Skill.Copy(baseData)!;
        foreach (int key in extSkillKeyIdList)
            if (Skill.Get(key) is { } extension) Data += extension;
    }

    [Conditional("DEBUG")]
    protected void Say(string moment)
    {
        if (Label != "") DLog.LogFormat(moment, Label, round);
    }
}
