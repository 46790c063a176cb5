namespace GamePlay.Battle;

/// <summary>Calls lasers. The battle screen knows by it whose remaining time to show.</summary>
[Skill("LaserSummonSkill")]
public sealed class LaserSummonSkill : SkillObj;
