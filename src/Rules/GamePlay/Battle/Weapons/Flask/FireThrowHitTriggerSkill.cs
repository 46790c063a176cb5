namespace GamePlay.Battle;

/// <summary>With a throw, other skills may fire as well.</summary>
[Effect("FireThrowHitTriggerSkill")]
public sealed class FireThrowHitTriggerSkill : RoundTriggersSkills;
