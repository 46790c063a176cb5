namespace GamePlay.Battle;

/// <summary>While enough clouds are linked to their owner, poison bursts out of him time and again.</summary>
[Effect("PoisonNovaLinkPlayerBlast")]
public sealed class PoisonNovaLinkPlayerBlast : ParamEffect<PoisonNovaLinkPlayerBlast.Data>
{
    PoisonNovaBlastSkill? skill;

    /// <summary>In a match others have clouds, too: their links are none of his.</summary>
    UnitState? owner;

    /// <summary>The number of links to the hero now.</summary>
    int curCount;
    bool canFire;
    float curCd;

    public override void OnCreate(EffectCreateData createData)
    {
        MessageCenter.Register(MessageConst.PoisonNovaLinkToPlayer, OnLink);
        MessageCenter.Register(MessageConst.PoisonNovaBreakLinkToPlayer, OnBreakLink);
    }

    public override void OnDestroy()
    {
        MessageCenter.UnRegister(MessageConst.PoisonNovaLinkToPlayer, OnLink);
        MessageCenter.UnRegister(MessageConst.PoisonNovaBreakLinkToPlayer, OnBreakLink);
    }

    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        this.owner = owner;
        curCount = owner.GetSkillObj(data.linkSkillId)?.fireBulletList.Count(static line => line is PoisonNovaLinkBullet { IsUnitLinking: true }) ?? 0;
        CheckFire();
    }

    public override void Update(float deltaTime)
    {
        if (!canFire) return;
        curCd += deltaTime;
        if (curCd < data.interval) return;
        curCd -= data.interval;
        skill?.AddBlastBullet();
    }

    public override void Apply(in EffectContext context) { }

    protected override void OnAdd(Data more, UnitState owner)
    {
        if (more.skillId <= 0) return;
        owner.LearnSkill(more.skillId);
        skill = EffectSkills.Find(owner, more.skillId) as PoisonNovaBlastSkill;
    }

    void OnLink(object[] args)
    {
        if (args[0] != owner) return;
        curCount++;
        CheckFire();
    }

    void OnBreakLink(object[] args)
    {
        if (args[0] != owner) return;
        curCount--;
        CheckFire();
    }

    void CheckFire()
    {
        if (canFire && curCount < data.count) curCd = 0;
        canFire = curCount >= data.count;
    }

    public record struct Data
    {
        /// <summary>Links that it takes.</summary>
        public int count;

        /// <summary>The skill that bursts.</summary>
        public int skillId;

        /// <summary>The skill that links.</summary>
        public int linkSkillId;

        /// <summary>Seconds between two bursts.</summary>
        public float interval;
    }
}
