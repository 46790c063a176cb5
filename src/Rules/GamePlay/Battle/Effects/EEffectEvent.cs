/*
 * Names the moment that an EffectContext carries; an effect's Apply compares it and returns at
 * once for those it doesn't handle, as CommonHitTriggerBomb does for all but OnHit.
 */
namespace GamePlay.Battle;

/// <summary>The moments in a skill's life of which its effects hear.</summary>
public enum EEffectEvent
{
    None = 0,
    OnHit = 1,
    OnSummonHit = 2,
    OnKillTarget = 3,
    OnSummonKillTarget = 4,
    OnRoundAddBullet = 5,
    OnCreateBullet = 6,
    OnRemoveBullet = 7,
    OnHpChanged = 8,
    OnShieldChanged = 9,
    OnAtkEvent = 10,
    OnAtkCrit = 11,
    OnSummonChar = 12,
    OnTrigger = 13,
    OnTriggerRound = 14,
    OnSummonTriggerRound = 15,
    OnSummonRoundEnd = 16,
    OnTriggerEnd = 17,
    OnSummonPreRelease = 18,
    OnSummonDeadEvent = 19,
    InTrap = 20,
    RoundEnd = 21,
}
