using ConfigData;

namespace GamePlay.Battle;

// What is on a unit, and what it may therefore do.
public abstract partial class UnitState
{
    /// <summary>The <see cref="BuffType.Data.StackFunc"/> with which a further buff of the type lets the first one start anew.</summary>
    const int StartsAnew = 0;

    /// <summary>The <see cref="BuffType.Data.StackFunc"/> with which a further buff of the type is added to the first one.</summary>
    const int AddsStacks = 1;

    /// <summary>The buffs on the unit by the ids of their types: at most one of each.</summary>
    public readonly Dictionary<int, BuffObj> buffs = [];

    /// <summary>Buffs that have run out: nothing leaves <see cref="buffs"/> while it is walked.</summary>
    readonly List<BuffObj> removeBuffs = [];

    /// <summary>Seconds that the unit has had each type of buff.</summary>
    readonly Dictionary<int, float> buffExistTimes = [];

    public bool HasNegativeState => NegativeStateCount > 0;

    public int NegativeStateCount
    {
        get
        {
            int count = 0;
            foreach (BuffObj buff in buffs.Values)
                if (buff.buffType.IsHarmful) count++;
            return count;
        }
    }

    public virtual void AddBuff(UnitState caster, SkillObj? skill, BuffTemplate.Data buffModel)
    {
        if (dead || CharType == ECharType.Door || !CommonUtils.CheckRatio(buffModel.Ratio)) return;
        float reduce = GetChar()?.GetBuffReduce(buffModel.BId) ?? 0;
        if (reduce <= -1)
        {
            DLog.LogFormat("{0} 添加buff被时间减免完了:{1}", caster.GetName(), buffModel.BId);
            return;
        }
        BuffType.Data type = BuffType.Get(buffModel.BId)!;
        if (!buffs.TryGetValue(type.Id, out BuffObj? buff))
        {
            buffs[type.Id] = buff = Logic.CreateBuff(type.Logic, caster, this, skill, buffModel);
        }
        else if (!Renew(buff, type, buffModel, buff.TimeOf(buffModel)))
        {
            DLog.LogFormat("{0} 添加的buff层数满了:{1},{2}", caster.GetName(), buffModel.BId, buffModel.MaxStack);
            return;
        }
        buff.OnOccur(buff, buffModel.Stack);
        ReCalcControlState();
        ReCalcProperty();
    }

    /// <summary>Shows on the unit how much it has of something: the buff has as many stacks, and whoever uses them up counts it down.</summary>
    public BuffObj? ShowCount(SkillObj? skill, int buffId, int count)
    {
        if (BuffTemplate.Copy(buffId) is not { } row) return null;
        row.Stack = count;
        AddBuff(this, skill, row);
        return GetBuff(row.BId);
    }

    /// <summary>Gives the unit a buff that it has on itself while it does something. Rows that give it none say 0.</summary>
    public void AddOwnBuff(SkillObj? skill, int buffId)
    {
        if (BuffTemplate.Exist(buffId)) AddBuff(this, skill, BuffTemplate.Get(buffId)!);
    }

    public void RemoveOwnBuff(int buffId)
    {
        if (BuffTemplate.Exist(buffId)) RemoveBuff(BuffTemplate.Get(buffId)!.BId);
    }

    public BuffObj? GetBuff(int buffTypeId) => buffs.GetValueOrDefault(buffTypeId);

    /// <summary>Ends a buff that has no time limit, with the unit's next step. Others run out by themselves.</summary>
    public void RemoveBuff(int buffTypeId)
    {
        if (GetBuff(buffTypeId) is not { } buff) return;
        buff.isKeep = false;
        buff.duration = 0;
    }

    /// <summary>Called by a buff that has run out.</summary>
    public void RemoveBuff(BuffObj buffObj) => removeBuffs.Add(buffObj);

    public void RemoveAllBuff()
    {
        foreach (BuffObj buff in buffs.Values) buff.OnRemoved(buff);
        buffs.Clear();
        removeBuffs.Clear();
        ReCalcControlState();
    }

    public float GetBuffExitTimes(int buffId) => buffExistTimes.GetValueOrDefault(buffId);

    public void AddBuffExitTimes(int buffId, float time) => buffExistTimes[buffId] = GetBuffExitTimes(buffId) + time;

    public void ReCalcControlState()
    {
        controlState = ChaControlState.origin;
        foreach (BuffObj buff in buffs.Values) controlState += buff.stateMod;
        for (int i = 0; i < skills.Count; i++)
        {
            if (controlState.canUseSkill) skills[i].Resume();
            else skills[i].Pause();
        }
        RefreshAnimSpeed();
    }

    /// <summary>Lets a buff begin anew, or adds to it. False when it has no room for more.</summary>
    static bool Renew(BuffObj buff, BuffType.Data type, BuffTemplate.Data buffModel, float time)
    {
        if (type.StackFunc == StartsAnew)
        {
            buff.duration = time;
            // A kept buff may have been taken away in this very step: it stays.
            buff.isKeep |= time < 0;
            buff.stackTimes.Clear();
            buff.stackTimes.Add(time);
            buff.tickedTime = buff.timeElapsed = buff.ticked = 0;
        }
        else if (type.StackFunc == AddsStacks)
        {
            if (buff.stack >= buffModel.MaxStack) return false;
            // A kept buff that was taken away in this very step begins without stacks.
            if (time < 0 && !buff.isKeep) (buff.isKeep, buff.stackForKeep) = (true, 0);
            buff.prop = buffModel.CharPropToRead;
            if (buff.isKeep)
            {
                buff.stackForKeep += buffModel.Stack;
            }
            else
            {
                buff.duration += time * buffModel.Stack;
                for (int i = 0; i < buffModel.Stack; i++) buff.stackTimes.Add(time);
            }
        }
        if (type.StackFunc is StartsAnew or AddsStacks) buff.effect = buffModel.Effect;
        buff.maxStack = buffModel.MaxStack;
        buff.buffModel = buffModel;
        return true;
    }

    protected void StepBuffs(float deltaTime)
    {
        foreach (BuffObj buff in buffs.Values) buff.OnFixedUpdate(deltaTime);
        DropEndedBuffs();
    }

    void DropEndedBuffs()
    {
        if (removeBuffs.Count == 0) return;
        foreach (BuffObj buff in removeBuffs)
        {
            // A new one of the same type may have taken its place.
            if (GetBuff(buff.buffType.Id) != buff) continue;
            buff.OnRemoved(buff);
            buffs.Remove(buff.buffType.Id);
        }
        removeBuffs.Clear();
        ReCalcControlState();
        ReCalcProperty();
    }
}
