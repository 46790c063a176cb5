/*
 * Hands GemEffect.OnCreate the unit for which the effect is made.
 */
namespace GamePlay.Battle;

public readonly record struct GemEffectCreateData(UnitState owner);
