using ConfigData;

namespace GamePlay.Battle;

/// <summary>Hit points and shield: what a unit has, or a change of it.</summary>
public readonly record struct ChaResource(int hp, int shield)
{
    public static readonly ChaResource Null;

    /// <summary>Full hit points without a shield.</summary>
    public ChaResource(ChaProperty full) : this(full.hp, 0) { }

    public ChaResource(CharacterProperty.Data row) : this(new ChaProperty(row).hp, 0) { }

    public int healthPool => hp + shield;

    public bool Enough(ChaResource requirement) => hp >= requirement.hp;

    /// <summary>Damage, a change of less than 0 hit points, goes to the shield first.</summary>
    public static ChaResource operator +(ChaResource a, ChaResource b)
    {
        if (b.hp >= 0) return new(a.hp + b.hp, a.shield + b.shield);
        int damage = -b.hp;
        return new(Math.Max(a.hp - Math.Max(damage - a.shield, 0), 0), Math.Max(a.shield - damage, 0));
    }

    public static ChaResource operator *(ChaResource a, float factor) => new((int)MathF.Floor(a.hp * factor), (int)MathF.Floor(a.shield * factor));
    public static ChaResource operator *(float factor, ChaResource a) => a * factor;
    public static ChaResource operator -(ChaResource a, ChaResource b) => a + b * -1;
}
