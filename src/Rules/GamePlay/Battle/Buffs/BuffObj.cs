using ConfigData;

namespace GamePlay.Battle;

/// <summary>A state on a unit, for a time or for good: changes its stats and skills, may hold it, shows on it. Kinds do more.</summary>
public class BuffObj
{
    protected static BattleManager battleManager = null!;

    readonly Skill.Data?[]? skillProps;
    readonly SceneObject? inst;

    /// <summary>The most stacks that there can be, by the row with which the buff was last renewed.</summary>
    public int maxStack;
    public UnitState carrier;
    public UnitState caster;
    public BuffType.Data buffType;

    /// <summary>The row that was applied last.</summary>
    public BuffTemplate.Data buffModel;

    /// <summary>What each stack adds to the carrier's stats; null for most.</summary>
    public CharacterProperty.Data? prop;

    /// <summary>The buff stays until somebody takes it away.</summary>
    public bool isKeep;

    /// <summary>Seconds left, of all stacks together.</summary>
    public float duration;

    /// <summary>Seconds left of each stack: they run out one after another.</summary>
    public readonly List<float> stackTimes = [];

    /// <summary>The stacks of a buff that is kept: they have no time of their own.</summary>
    public int stackForKeep;
    public float timeElapsed;

    /// <summary>How often the buff has ticked.</summary>
    public int ticked;

    /// <summary>Seconds since the buff ticked last.</summary>
    public float tickedTime;

    /// <summary>The buff's strength, in the terms of its kind.</summary>
    public float effect;
    public SkillObj? skill;

    /// <summary>What the time of each row is multiplied by: something may have lengthened the buff.</summary>
    float timeFactor = 1;

    public BuffObj(UnitState caster, UnitState carrier, SkillObj? skill, BuffTemplate.Data buffModel)
    {
        DLog.LogFormat("BuffObj id[{0}]", buffModel.BId);
        (this.caster, this.carrier, this.skill, this.buffModel) = (caster, carrier, skill, buffModel);
        buffType = BuffType.Get(buffModel.BId)!;
        duration = TimeOf(buffModel);
        isKeep = duration < 0;
        if (isKeep) stackForKeep = buffModel.Stack;
        else stackTimes.Add(duration);
        effect = buffModel.Effect;
        prop = buffModel.CharPropToRead;
        skillProps = buffModel.SkillProps;
        foreach (Skill.Data? row in skillProps ?? [])
            if (row != null) carrier.GetSkillObj(row.SkillId)?.AddExtSkillKeyId(row.KeyId);
        MessageCenter.Broadcast(MessageConst.OnBuffAdd, [this]);
        inst = Show();
    }

    public int stack => isKeep ? stackForKeep : stackTimes.Count;

    /// <summary>What the carrier may still do.</summary>
    public ChaControlState stateMod => new(buffType.CanMove == 0, false, buffType.CanAttack == 0, buffType.CanPlay == 0);

    public static void InitStatic() => battleManager = BattleManager.Instance;

    /// <summary>Called after each application, the first included.</summary>
    public virtual void OnOccur(BuffObj buffObj, int modifyStack)
    {
        if (!string.IsNullOrEmpty(buffType.Sound)) AudioMgr.Instance.PlaySound3D(buffType.Sound, carrier.GetPosition());
    }

    public virtual void OnRemoved(BuffObj buffObj)
    {
        foreach (Skill.Data? row in skillProps ?? [])
            if (row != null) carrier.GetSkillObj(row.SkillId)?.RemoveExtSkillKeyId(row.KeyId);
        PoolManager.Release(inst);
        // A death takes it before its time: whoever shows it sees that it is over.
        isKeep = false;
        duration = 0;
        stackTimes.Clear();
    }

    public virtual void OnTick(BuffObj buffObj)
    {
        ticked++;
        DLog.LogFormat("{0} Tick {1}", buffType.Name, ticked);
    }

    // What happens in a fight. A buff may put another record in the place of the hit's own.
    public virtual void OnHit(BuffObj buffObj, ref DamageInfo damageInfo, UnitState target) { }
    public virtual void OnBeHurt(BuffObj buffObj, ref DamageInfo damageInfo, UnitState attacker) { }
    public virtual void OnKill(BuffObj buffObj, ref DamageInfo damageInfo, UnitState target) { }
    public virtual void OnBeKilled(BuffObj buffObj, ref DamageInfo damageInfo, UnitState attacker) { }

    /// <summary>Does nothing: a buff lives by physics steps.</summary>
    public void OnUpdate(float deltaTime) { }

    public void OnFixedUpdate(float deltaTime)
    {
        timeElapsed += deltaTime;
        duration -= deltaTime;
        carrier.AddBuffExitTimes(buffModel.BId, deltaTime);
        if (!isKeep) RunOut(deltaTime);
        if (buffModel.Tick > 0)
        {
            tickedTime += deltaTime;
            if (tickedTime >= buffModel.Tick)
            {
                tickedTime = 0;
                OnTick(this);
            }
        }
        if (!isKeep && stackTimes.Count == 0) carrier.RemoveBuff(this);
    }

    public void ReduceStack()
    {
        if (isKeep)
        {
            stackForKeep--;
        }
        else if (stackTimes.Count > 0)
        {
            duration -= stackTimes[0];
            stackTimes.RemoveAt(0);
        }
        carrier.ReCalcProperty();
        if (stack < 1) carrier.RemoveBuff(this);
    }

    /// <summary>The seconds that an application of a row gives on this carrier.</summary>
    public float TimeOf(BuffTemplate.Data row) => row.Time * (1 + (carrier.GetChar()?.GetBuffReduce(row.BId) ?? 0)) * timeFactor;

    /// <summary>Lets the buff last longer by a share, and so whatever is added to it later.</summary>
    public void Lengthen(float share)
    {
        timeFactor *= 1 + share;
        duration *= 1 + share;
        for (int i = 0; i < stackTimes.Count; i++) stackTimes[i] *= 1 + share;
    }

    public string GetDesc() => Utils.FormatLanguage(buffType.Desc ?? "", [.. buffModel.DescArgs]);

    /// <summary>Takes away stacks that are over, and lets the first one grow older. The others wait.</summary>
    void RunOut(float deltaTime)
    {
        for (int i = stackTimes.Count - 1; i >= 0; i--)
        {
            if (stackTimes[i] > 0) continue;
            stackTimes.RemoveAt(i);
            carrier.ReCalcProperty();
        }
        if (stackTimes.Count > 0) stackTimes[0] -= deltaTime;
    }

    SceneObject? Show()
    {
        if (string.IsNullOrEmpty(buffType.Prefab)) return null;
        string point = buffType.Pos switch { 1 => Constants.BATTLE_POINT_TOP_KEY, 2 => Constants.BATTLE_POINT_BOTTOM_KEY, _ => Constants.BATTLE_POINT_MIDDLE_KEY };
        if (carrier.GetSpinePoint(point) is not { } place || PoolManager.Get(buffType.Prefab, EPoolType.Battle) is not { } thing) return null;
        thing.SetParent(place, false);
        thing.ResetPlace();
        return thing;
    }
}
