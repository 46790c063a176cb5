namespace GamePlay.Battle;

/// <summary>One moment in a skill's life. What doesn't belong to it is null.</summary>
public readonly record struct EffectContext(EEffectEvent eventType, SkillObj skill)
{
    public UnitState caster => skill.owner;

    /// <summary>The unit hit or killed, or at which the skill aims.</summary>
    public UnitState? target { get; init; }
    public BulletState? bullet { get; init; }
    public BombObj? bomb { get; init; }
    public TrapObj? trap { get; init; }
    public UnitState? summonChar { get; init; }

    /// <summary>The owner's shield before it changed.</summary>
    public int lastShield { get; init; }

    /// <summary>The owner has just lost the last of his shield.</summary>
    public bool isShieldBreak => eventType == EEffectEvent.OnShieldChanged && lastShield > 0 && caster.resource.shield < 1;

    /// <summary>An explosion has hit or killed the target.</summary>
    public bool isBomb { get; init; }
}
