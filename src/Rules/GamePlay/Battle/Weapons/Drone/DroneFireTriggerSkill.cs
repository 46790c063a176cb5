namespace GamePlay.Battle;

/// <summary>With a drone's shot, other skills of it may fire.</summary>
[Effect("DroneFireTriggerSkill")]
public sealed class DroneFireTriggerSkill : RoundTriggersSkills;
