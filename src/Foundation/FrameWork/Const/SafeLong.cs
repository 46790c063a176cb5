using System.Globalization;

namespace FrameWork;

/// <summary>A long whole number, kept as <see cref="SafeInt"/> keeps a short one.</summary>
public struct SafeLong : IEquatable<SafeLong>
{
    static readonly Random Offsets = new();

    long offset;
    long value;

    public SafeLong(long number) => Value = number;

    public long Value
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
    public override readonly bool Equals(object? obj) => obj is SafeLong other && Equals(other);
    public readonly bool Equals(SafeLong other) => Value == other.Value;
    public override readonly int GetHashCode() => Value.GetHashCode();

    public static SafeLong operator +(SafeLong a, SafeLong b) => new(unchecked(a.Value + b.Value));
    public static SafeLong operator +(SafeLong a, SafeInt b) => new(unchecked(a.Value + b.Value));
    public static SafeLong operator +(SafeLong a, SafeFloat b) => Rounded(a.Value + b.Value);
    public static SafeLong operator -(SafeLong a, SafeLong b) => new(unchecked(a.Value - b.Value));
    public static SafeLong operator -(SafeLong a, SafeInt b) => new(unchecked(a.Value - b.Value));
    public static SafeLong operator -(SafeLong a, SafeFloat b) => Rounded(a.Value - b.Value);
    public static SafeLong operator ++(SafeLong a) => new(unchecked(a.Value + 1));
    public static SafeLong operator --(SafeLong a) => new(unchecked(a.Value - 1));

    public static SafeLong operator *(SafeLong a, SafeLong b) => new(unchecked(a.Value * b.Value));
    public static SafeLong operator *(SafeLong a, SafeInt b) => new(unchecked(a.Value * b.Value));
    public static SafeLong operator *(SafeLong a, SafeFloat b) => Rounded(a.Value * b.Value);
    /// <summary>Dividing by 0 gives 0; by -1 it negates, also where the result has no room.</summary>
    public static SafeLong operator /(SafeLong a, SafeLong b) => new(b.Value switch { 0 => 0, -1 => unchecked(-a.Value), long by => a.Value / by });
    public static SafeLong operator /(SafeLong a, SafeInt b) => a / new SafeLong(b.Value);
    public static SafeLong operator /(SafeLong a, SafeFloat b) => Rounded(a.Value / b.Value);
    public static SafeLong operator %(SafeLong a, SafeLong b) => new(b.Value switch { 0 => a.Value, -1 => 0, long by => a.Value % by });
    public static SafeLong operator %(SafeLong a, SafeInt b) => a % new SafeLong(b.Value);
    public static SafeLong operator %(SafeLong a, SafeFloat b) => Rounded(a.Value % b.Value);

    public static bool operator ==(SafeLong a, SafeLong b) => a.Value == b.Value;
    public static bool operator !=(SafeLong a, SafeLong b) => a.Value != b.Value;
    public static bool operator ==(SafeLong a, SafeInt b) => a.Value == b.Value;
    public static bool operator !=(SafeLong a, SafeInt b) => a.Value != b.Value;
    public static bool operator ==(SafeLong a, SafeFloat b) => a.Value == b.Value;
    public static bool operator !=(SafeLong a, SafeFloat b) => a.Value != b.Value;
    public static bool operator >(SafeLong a, SafeLong b) => a.Value > b.Value;
    public static bool operator <(SafeLong a, SafeLong b) => a.Value < b.Value;
    public static bool operator >(SafeLong a, SafeInt b) => a.Value > b.Value;
    public static bool operator <(SafeLong a, SafeInt b) => a.Value < b.Value;
    public static bool operator >(SafeLong a, SafeFloat b) => a.Value > b.Value;
    public static bool operator <(SafeLong a, SafeFloat b) => a.Value < b.Value;
    public static bool operator >=(SafeLong a, SafeLong b) => a.Value >= b.Value;
    public static bool operator <=(SafeLong a, SafeLong b) => a.Value <= b.Value;
    public static bool operator >=(SafeLong a, SafeInt b) => a.Value >= b.Value;
    public static bool operator <=(SafeLong a, SafeInt b) => a.Value <= b.Value;
    public static bool operator >=(SafeLong a, SafeFloat b) => a.Value >= b.Value;
    public static bool operator <=(SafeLong a, SafeFloat b) => a.Value <= b.Value;

    /// <summary>The nearest whole number; halves go to the even neighbour.</summary>
    static SafeLong Rounded(float number) => new((long)MathF.Round(number));
}
