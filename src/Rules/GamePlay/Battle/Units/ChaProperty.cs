using ConfigData;

namespace GamePlay.Battle;

/// <summary>The most that a unit can have, and its attack.</summary>
public readonly record struct ChaProperty(int hp, int attack, int shield)
{
    public static readonly ChaProperty zero;

    public ChaProperty(CharacterProperty.Data row) : this(Rounded((row.HpDelta + 1) * row.Hp), row) { }

    public ChaProperty(int hp, CharacterProperty.Data row) : this(hp, row.Atk, Rounded(row.MaxShield * hp)) { }

    static int Rounded(float value) => (int)MathF.Round(value);
}
