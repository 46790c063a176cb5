using ConfigData;

namespace GamePlay.Battle;

/// <summary>Buffs that their owner has only while his shield is there, or full.</summary>
public abstract class ShieldBuffs<TData> : ParamEffect<TData> where TData : struct
{
    UnitState owner = null!;
    SkillObj? skill;
    bool isAddBuff;

    public override void OnCreate(EffectCreateData createData)
    {
        owner = createData.owner;
        skill = owner.GetSkillObj(createData.skillId);
    }

    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        Check(owner);
    }

    /// <summary>Death has taken the buffs.</summary>
    public override void Reset() => isAddBuff = false;

    /// <summary>Gives or takes them, if the shield has changed that much.</summary>
    protected abstract void Check(UnitState owner);

    protected void Switch(bool isDue, ReadOnlySpan<int> buffIds)
    {
        if (isDue == isAddBuff) return;
        isAddBuff = isDue;
        foreach (int id in buffIds)
        {
            if (BuffTemplate.Get(id) is not { } buff) continue;
            if (isDue) owner.AddBuff(owner, skill, buff);
            else owner.RemoveBuff(buff.BId);
        }
    }
}
