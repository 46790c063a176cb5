namespace GamePlay.Battle;

/// <summary>Drones that have no shots left dive at their target and go off.</summary>
[Effect("DroneDieSuicideDive")]
public sealed class DroneDieSuicideDive : ParamEffect<DroneDieSuicideDive.Data>
{
    /// <summary>Drones that fly already take part.</summary>
    public override void OnCreate(EffectCreateData createData)
    {
        if (createData.owner.GetSkillObj(createData.skillId)?.summoner is not { } summoner) return;
        foreach (UnitState unit in summoner.summonCharList)
            if (unit is DroneCharState drone) drone.IsSuicideDive = true;
    }

    public override void Apply(in EffectContext context)
    {
        if (context.summonChar is not DroneCharState drone) return;
        if (context.eventType == EEffectEvent.OnSummonChar)
        {
            drone.IsSuicideDive = true;
        }
        else if (context.eventType == EEffectEvent.OnSummonPreRelease && drone.IsSuicideDive)
        {
            drone.LearnSkill(data.skillId);
            EffectSkills.BombAt(drone, data.skillId, drone.GetPosition(), null, drone.target);
        }
    }

    public record struct Data
    {
        /// <summary>The drone's skill whose bombs go off.</summary>
        public int skillId;
    }
}
