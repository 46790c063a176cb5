namespace GamePlay.Battle;

/// <summary>What a hit brings along: amounts from bullets, explosions and fixed attack, and a factor on everything.</summary>
public readonly record struct Damage(int bullet, int explosion, int fixAtk, float finalDelta)
{
    /// <summary>False only for a default value, which no constructor has made.</summary>
    readonly bool hasFinalDelta = true;

    /// <summary>1 where nothing was said.</summary>
    public float FinalDelta => hasFinalDelta ? finalDelta : 1;

    /// <summary>What hurts, or with <paramref name="asHeal"/> what heals, as a negative number.</summary>
    public int Overall(bool asHeal = false) => asHeal
        ? Math.Min(bullet, 0) + Math.Min(explosion, 0) + Math.Min(fixAtk, 0)
        : Math.Max(bullet, 0) + Math.Max(explosion, 0) + Math.Max(fixAtk, 0);

    public static Damage operator +(Damage a, Damage b) => new(a.bullet + b.bullet, a.explosion + b.explosion, a.fixAtk + b.fixAtk, 1);
    public static Damage operator *(Damage a, float factor) => new(Rounded(a.bullet * factor), Rounded(a.explosion * factor), Rounded(a.fixAtk * factor), 1);

    static int Rounded(float value) => (int)MathF.Round(value);
}
