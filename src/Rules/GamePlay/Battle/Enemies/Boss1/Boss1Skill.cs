namespace GamePlay.Battle;

/// <summary>Iron balls. The boss's own state throws them.</summary>
[Skill("Boss1Skill")]
public sealed class Boss1Skill : ParamSkill<Boss1Skill.ParamData>
{
    protected override string Label => "Boss1技能 铁球";

    public record struct ParamData : IAdditionOperators<ParamData, ParamData, ParamData>
    {
        /// <summary>Seconds between two balls.</summary>
        public float interval;

        public static ParamData operator +(ParamData a, ParamData b) => new() { interval = a.interval + b.interval };
    }
}
