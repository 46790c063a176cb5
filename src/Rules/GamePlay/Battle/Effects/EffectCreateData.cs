namespace GamePlay.Battle;

/// <summary>For whom an effect is made, and on which of his skills.</summary>
public readonly record struct EffectCreateData(UnitState owner, int skillId);
