namespace GamePlay.Battle;

/// <summary>A unit that a bullet has hit, and the seconds until it may hit it again.</summary>
public readonly record struct BulletHitRecord(UnitState target, float timeToCanHit);
