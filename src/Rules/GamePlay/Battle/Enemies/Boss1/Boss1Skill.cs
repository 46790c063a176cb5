namespace GamePlay.Battle;

/// <summary>Iron balls. The boss's own state throws them.</summary>
[Skill("Boss1Skill")]
public sealed class Boss1Skill : ParamSkill<Boss1Skill.ParamData>
{
    protected override string Label => "Boss1技能 铁球";

    public record struct ParamData
    {
        /// <summary>Seconds between two balls.</summary>
        public float interval;
    }
}
