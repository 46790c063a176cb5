using ConfigData;

namespace GamePlay.Battle;

// What the owner's cards do for the units that he has called, and for those to come.
public partial class SummonerState
{
    public void AddSkillEffect(IReadOnlyList<int> effectIds)
    {
        foreach (int id in effectIds)
        {
            if (EffectParam.Get(id) is not { } row) continue;
            foreach (UnitState unit in summonCharList) unit.GetSkillObj(row.SkillId)?.AddEffectParam(row);
            if (!skillEffectDic.TryGetValue(row.SkillId, out List<EffectParam.Data>? rows)) skillEffectDic[row.SkillId] = rows = [];
            rows.Add(row);
        }
    }

    public void AddLearnId(int id)
    {
        learnIdList.Add(id);
        foreach (UnitState unit in summonCharList) unit.Learn(id, false);
    }

    public void SetLearnList(IReadOnlyList<int> ids)
    {
        learnIdList.AddRange(ids);
        foreach (UnitState unit in summonCharList)
            foreach (int id in learnIdList) unit.Learn(id, false);
    }

    /// <summary>Teaches a new unit all that the owner has learnt for it so far.</summary>
    public void Teach(UnitState unit)
    {
        foreach ((int skillId, List<EffectParam.Data> rows) in skillEffectDic)
        {
            if (unit.GetSkillObj(skillId) is not { } skill) continue;
            foreach (EffectParam.Data row in rows) skill.AddEffectParam(row);
        }
        foreach (int id in learnIdList) unit.Learn(id, false);
    }
}
