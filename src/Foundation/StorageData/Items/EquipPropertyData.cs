using ConfigData;

namespace Structure;

/// <summary>The effects of several pieces of equipment together.</summary>
public sealed class EquipPropertyData : EquipProperty.Data
{
    public List<int> AtkDeltaBuffIds = [];
    public List<int> ChooseIds = [];
    public List<int> RebornBuffIds = [];
    public List<int> RageMeleeBuffIds = [];
    public List<int> RageRemoteBuffIds = [];
    public List<int> RagePropAtkBuffIds = [];
    public List<int> RagePropCdBuffIds = [];
    public List<int> KillBuffIds = [];
    public List<int> MissBuffIds = [];
    public Dictionary<int, List<int>> RageTriggerSkills = []; // skill and its levels

    public void Overlay(EquipProperty.Data row)
    {
        if (row.Choose > 0) ChooseIds.Add(row.Choose);
        InitRage += row.InitRage;
        WaveHp += row.WaveHp;
        OnceHpRate += row.OnceHpRate;
        RageHpRate += row.RageHpRate;
        CritOverlap += row.CritOverlap;
        AtkDeltaBuffNum += row.AtkDeltaBuffNum;
        AtkDeltaHp += row.AtkDeltaHp;
        AtkDeltaHpNum += row.AtkDeltaHpNum;
        Crit += row.Crit;
        Dodge += row.Dodge;
        RageSkillComboRate += row.RageSkillComboRate;
        RageAtkDelta += row.RageAtkDelta;
        KillRate += row.KillRate;
        ResurrectionHpRate += row.ResurrectionHpRate;
        RageMeleeNum += row.RageMeleeNum;
        RageRemoteNum += row.RageRemoteNum;
        RagePropAtkNum += row.RagePropAtkNum;
        RagePropCdNum += row.RagePropCdNum;
        OnceHpThreshold = Math.Min(OnceHpThreshold, row.OnceHpThreshold);
        CritOverlapMax = Math.Max(CritOverlapMax, row.CritOverlapMax);
        AtkDeltaBuffIds.AddRange(row.AtkDeltaBuff);
        RebornBuffIds.AddRange(row.RebornBuff);
        RageMeleeBuffIds.AddRange(row.RageMeleeBuff);
        RageRemoteBuffIds.AddRange(row.RageRemoteBuff);
        RagePropAtkBuffIds.AddRange(row.RagePropAtkBuff);
        RagePropCdBuffIds.AddRange(row.RagePropCdBuff);
        KillBuffIds.AddRange(row.KillBuff);
        MissBuffIds.AddRange(row.MissBuff);
        if (row.SkillId == 0) return;
        if (!RageTriggerSkills.TryGetValue(row.SkillId, out List<int>? levels)) RageTriggerSkills[row.SkillId] = levels = [];
        levels.Add(row.SkillLv);
    }

    public new EquipPropertyData Clone()
    {
        EquipPropertyData copy = (EquipPropertyData)MemberwiseClone();
        copy.AtkDeltaBuffIds = [.. AtkDeltaBuffIds];
        copy.ChooseIds = [.. ChooseIds];
        copy.RebornBuffIds = [.. RebornBuffIds];
        copy.RageMeleeBuffIds = [.. RageMeleeBuffIds];
        copy.RageRemoteBuffIds = [.. RageRemoteBuffIds];
        copy.RagePropAtkBuffIds = [.. RagePropAtkBuffIds];
        copy.RagePropCdBuffIds = [.. RagePropCdBuffIds];
        copy.KillBuffIds = [.. KillBuffIds];
        copy.MissBuffIds = [.. MissBuffIds];
        copy.RageTriggerSkills = RageTriggerSkills.ToDictionary(skill => skill.Key, skill => (List<int>)[.. skill.Value]);
        return copy;
    }
}
