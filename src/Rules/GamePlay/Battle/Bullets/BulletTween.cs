namespace GamePlay.Battle;

/// <summary>One step of a bullet along its path.</summary>
/// <param name="time">Seconds since the bullet started.</param>
/// <param name="dt">Seconds of this step.</param>
/// <param name="bullet">The bullet.</param>
/// <param name="target">At whom it aims.</param>
public delegate void BulletTween(float time, float dt, BulletState bullet, UnitState? target);
