using System.Globalization;

namespace FrameWork;

/// <summary>
/// A whole number that never lies plain in memory, where a player's tools could find and change it: it is kept with a random offset, drawn
/// anew for every value.
/// </summary>
public struct SafeInt : IEquatable<SafeInt>
{
    static readonly Random Offsets = new();

    int offset;
    int value;

    public SafeInt(int number) => Value = number;

    public int Value
    {
        readonly get => unchecked(value - offset);
        set
        {
            offset = Offsets.Next(-1000, 1001);
            this.value = unchecked(value + offset);
        }
    }

    public void Reset() => Value = 0;

    public override readonly string ToString() => Value.ToString(CultureInfo.CurrentCulture);
    public override readonly bool Equals(object? obj) => obj is SafeInt other && Equals(other);
    public readonly bool Equals(SafeInt other) => Value == other.Value;
    public override readonly int GetHashCode() => Value.GetHashCode();

    public static SafeInt operator +(SafeInt a, SafeInt b) => new(unchecked(a.Value + b.Value));
    public static SafeInt operator +(SafeInt a, int b) => new(unchecked(a.Value + b));
    public static SafeInt operator +(SafeInt a, SafeFloat b) => Rounded(a.Value + b.Value);
    public static SafeInt operator +(SafeInt a, float b) => Rounded(a.Value + b);
    public static SafeInt operator -(SafeInt a, SafeInt b) => new(unchecked(a.Value - b.Value));
    public static SafeInt operator -(SafeInt a, int b) => new(unchecked(a.Value - b));
    public static SafeInt operator -(SafeInt a, SafeFloat b) => Rounded(a.Value - b.Value);
    public static SafeInt operator -(SafeInt a, float b) => Rounded(a.Value - b);
    public static SafeInt operator ++(SafeInt a) => a + 1;
    public static SafeInt operator --(SafeInt a) => a - 1;

    public static SafeInt operator *(SafeInt a, SafeInt b) => new(unchecked(a.Value * b.Value));
    public static SafeInt operator *(SafeInt a, SafeFloat b) => Rounded(a.Value * b.Value);
    /// <summary>Dividing by 0 gives 0; by -1 it negates, also where the result has no room.</summary>
    public static SafeInt operator /(SafeInt a, SafeInt b) => new(b.Value switch { 0 => 0, -1 => unchecked(-a.Value), int by => a.Value / by });
    public static SafeInt operator /(SafeInt a, SafeFloat b) => Rounded(a.Value / b.Value);
    public static SafeInt operator %(SafeInt a, SafeInt b) => new(b.Value switch { 0 => a.Value, -1 => 0, int by => a.Value % by });
    public static SafeInt operator %(SafeInt a, SafeFloat b) => Rounded(a.Value % b.Value);

    public static bool operator ==(SafeInt a, SafeInt b) => a.Value == b.Value;
    public static bool operator !=(SafeInt a, SafeInt b) => a.Value != b.Value;
    public static bool operator ==(SafeInt a, SafeFloat b) => a.Value == b.Value;
    public static bool operator !=(SafeInt a, SafeFloat b) => a.Value != b.Value;
    public static bool operator ==(SafeInt a, SafeLong b) => a.Value == b.Value;
    public static bool operator !=(SafeInt a, SafeLong b) => a.Value != b.Value;
    public static bool operator >(SafeInt a, SafeInt b) => a.Value > b.Value;
    public static bool operator <(SafeInt a, SafeInt b) => a.Value < b.Value;
    public static bool operator >(SafeInt a, SafeFloat b) => a.Value > b.Value;
    public static bool operator <(SafeInt a, SafeFloat b) => a.Value < b.Value;
    public static bool operator >(SafeInt a, SafeLong b) => a.Value > b.Value;
    public static bool operator <(SafeInt a, SafeLong b) => a.Value < b.Value;
    public static bool operator >=(SafeInt a, SafeInt b) => a.Value >= b.Value;
    public static bool operator <=(SafeInt a, SafeInt b) => a.Value <= b.Value;
    public static bool operator >=(SafeInt a, int b) => a.Value >= b;
    public static bool operator <=(SafeInt a, int b) => a.Value <= b;
    public static bool operator >=(SafeInt a, SafeFloat b) => a.Value >= b.Value;
    public static bool operator <=(SafeInt a, SafeFloat b) => a.Value <= b.Value;
    public static bool operator >=(SafeInt a, float b) => a.Value >= b;
    public static bool operator <=(SafeInt a, float b) => a.Value <= b;
    public static bool operator >=(SafeInt a, SafeLong b) => a.Value >= b.Value;
    public static bool operator <=(SafeInt a, SafeLong b) => a.Value <= b.Value;

    /// <summary>The nearest whole number; halves go to the even neighbour.</summary>
    static SafeInt Rounded(float number) => new((int)MathF.Round(number));
}
