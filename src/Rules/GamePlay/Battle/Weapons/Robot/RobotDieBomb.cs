namespace GamePlay.Battle;

/// <summary>Robots explode when they die.</summary>
[Effect("RobotDieBomb")]
public sealed class RobotDieBomb : ParamEffect<RobotDieBomb.Data>
{
    /// <summary>Robots that are there already take part.</summary>
    public override void OnCreate(EffectCreateData createData)
    {
        if (createData.owner.GetSkillObj(createData.skillId)?.summoner is not { } summoner) return;
        foreach (UnitState unit in summoner.summonCharList) Arm(unit);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.summonChar is not RobotCharState robot) return;
        if (context.eventType == EEffectEvent.OnSummonChar)
        {
            Arm(robot);
        }
        else if (context.eventType == EEffectEvent.OnSummonDeadEvent)
        {
            EffectSkills.Learn(robot, data.skillIds);
            EffectSkills.BombAt(robot, data.skillIds, robot.GetPosition(), null, robot.target);
        }
    }

    static void Arm(UnitState unit)
    {
        if (unit is RobotCharState robot) robot.IsDeadBomb = true;
    }

    public record struct Data
    {
        /// <summary>The robot's skills whose bombs go off.</summary>
        public List<int>? skillIds;
    }
}
