using System.Text.Json;
using ConfigData;

namespace GamePlay.Battle;

/// <summary>Calls for help. The weaker the boss, the more come.</summary>
[Skill("Boss6SummonSkill")]
public sealed class Boss6SummonSkill : SkillObj
{
    static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    SummonData[] summons = [];
    int summonDataIndex;

    protected override string Label => "Boss6 召唤鹦鹉技能";

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        summonDataIndex = -1;
        summons = [];
        foreach (string text in Data.Param)
            if (JsonSerializer.Deserialize<ParamData>(text, json).summons is { Length: > 0 } later) summons = later;
    }

    public override void OnOwnerHpChanged()
    {
        base.OnOwnerHpChanged();
        CheckLearnSummon();
    }

    /// <summary>Takes the next step that is due, one at a time.</summary>
    void CheckLearnSummon()
    {
        float rate = ((CharState)owner).HpRate;
        for (int i = summonDataIndex + 1; i < summons.Length; i++)
        {
            if (summons[i].hp < rate) continue;
            battleManager.propertyManager.UpgradeSummonerProperty(owner.Id, summons[i].summonId);
            summonDataIndex = i;
            return;
        }
    }

    public struct ParamData
    {
        public SummonData[] summons;
    }

    public struct SummonData
    {
        /// <summary>The share of the boss's health from which on he calls these.</summary>
        public float hp;
        public int summonId;
    }
}
