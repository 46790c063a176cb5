namespace GamePlay.Battle;

/// <summary>The silver that its owner spends in the battle upgrades the skill, amount by amount.</summary>
[Effect("LightsaberCostMoneyAddScale")]
public sealed class LightsaberCostMoneyAddScale : ParamEffect<LightsaberCostMoneyAddScale.Data>
{
    SkillObj? skill;
    int lastCost;

    public override void OnCreate(EffectCreateData createData)
    {
        skill = createData.owner.GetSkillObj(createData.skillId);
        MessageCenter.Register(MessageConst.RefreshBattleSilver, OnSilver);
    }

    public override void OnDestroy() => MessageCenter.UnRegister(MessageConst.RefreshBattleSilver, OnSilver);

    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        Check();
    }

    public override void Apply(in EffectContext context) { }

    void OnSilver(object[] args) => Check();

    void Check()
    {
        if (skill == null) return;
        int cost = skill.owner.bagState.GetCostCount(EBattleMoneyId.Silver);
        foreach (int amount in data.moneys ?? [])
        {
            if (cost < amount || lastCost >= amount) continue;
            skill.AddExtSkillKeyId(data.skillId);
            skill.RefreshBulletTransform();
        }
        lastCost = cost;
    }

    public record struct Data
    {
        /// <summary>The upgrade, by the key of its row.</summary>
        public int skillId;

        /// <summary>Each one brings the upgrade once more.</summary>
        public List<int>? moneys;
    }
}
