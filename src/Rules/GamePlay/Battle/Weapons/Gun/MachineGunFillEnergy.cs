namespace GamePlay.Battle;

/// <summary>Shots load the gun; once it is full, it has some upgrades for a number of shots.</summary>
[Effect("MachineGunFillEnergy")]
public sealed class MachineGunFillEnergy : ParamEffect<MachineGunFillEnergy.Data>
{
    /// <summary>The upgrades that the gun has now: a card learnt meanwhile counts from the next time on.</summary>
    List<int>? active;

    int curCharge, curFireCount;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnTriggerRound || !CommonUtils.CheckRatio(data.ratio)) return;
        if (active != null) Discharge(context.skill, active);
        else Charge(context.skill);
    }

    void Charge(SkillObj skill)
    {
        curCharge += data.fill;
        if (curCharge < data.maxFill) return;
        curCharge = curFireCount = 0;
        active = data.skillKeyIds ?? [];
        foreach (int key in active) skill.AddExtSkillKeyId(key);
    }

    void Discharge(SkillObj skill, List<int> keys)
    {
        curFireCount++;
        if (curFireCount < data.fireCount) return;
        foreach (int key in keys) skill.RemoveExtSkillKeyId(key);
        active = null;
    }

    public record struct Data
    {
        /// <summary>The chance that a shot counts.</summary>
        public float ratio;

        /// <summary>Shots with the upgrades.</summary>
        public int fireCount;

        /// <summary>What a shot loads.</summary>
        public int fill;

        /// <summary>The load with which the gun is full.</summary>
        public int maxFill;
        /// <summary>The upgrades: rows of the skills' table whose numbers are added to the gun's.</summary>
        public List<int>? skillKeyIds;
    }
}
