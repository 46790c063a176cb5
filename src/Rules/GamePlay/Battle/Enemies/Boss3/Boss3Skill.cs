using ConfigData;

namespace GamePlay.Battle;

/// <summary>The moons that circle Mooncap (3004). He holds up his arms as long as all of them fly.</summary>
[Skill("Boss3Skill")]
public sealed class Boss3Skill : OrbitingSkill
{
    const int ArmsTrack = 1;

    int addBuffId;

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        addBuffId = Params.Sum<BuffParam>(Data.Param).addBuffId;
    }

    public override void OnTrigger()
    {
        owner.SetSpineAnim(ArmsTrack, "atk", true);
        owner.AddOwnBuff(this, addBuffId);
        base.OnTrigger();
    }

    public override void TriggerRound()
    {
        base.TriggerRound();
        RoundEnd();
    }

    /// <summary>Ends the trigger. No state of the boss starts the skill: it comes again by itself.</summary>
    public override void OnTriggerEnd()
    {
        base.OnTriggerEnd();
        NoOnTrigger = false;
    }

    public override void RemoveBullet(BulletState bullet)
    {
        owner.SetSpineEmpty(ArmsTrack, 0);
        owner.RemoveOwnBuff(addBuffId);
        BaseRemoveBullet(bullet);
    }

    public record struct BuffParam
    {
        /// <summary>The buff that the boss has on himself while all his moons fly.</summary>
        public int addBuffId;
    }
}
