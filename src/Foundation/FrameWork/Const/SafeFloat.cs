using System.Globalization;

namespace FrameWork;

/// <summary>
/// A number kept as <see cref="SafeInt"/> keeps whole ones. The offset costs the last digits of a fraction, so two copies of the
/// same number are only sure to be equal when it is whole or a half.
/// </summary>
public struct SafeFloat : IEquatable<SafeFloat>
{
    static readonly Random Offsets = new();

    float offset;
    float value;

    public SafeFloat(float number) => Value = number;

    public float Value
    {
        readonly get => value - offset;
        set
        {
            offset = Offsets.Next(-100, 101);
            this.value = value + offset;
        }
    }

    public void Reset() => Value = 0;

    public static SafeFloat Min(SafeFloat value1, SafeFloat value2) => value1.Value < value2.Value ? value1 : value2;

    public override readonly string ToString() => Value.ToString(CultureInfo.CurrentCulture);
    public override readonly bool Equals(object? obj) => obj is SafeFloat other && Equals(other);
    public readonly bool Equals(SafeFloat other) => Value == other.Value;
    public override readonly int GetHashCode() => Value.GetHashCode();

    public static SafeFloat operator +(SafeFloat a, SafeFloat b) => new(a.Value + b.Value);
    public static SafeFloat operator +(SafeFloat a, float b) => new(a.Value + b);
    public static SafeFloat operator +(SafeFloat a, SafeInt b) => new(a.Value + b.Value);
    public static SafeFloat operator +(SafeFloat a, int b) => new(a.Value + b);
    public static SafeFloat operator -(SafeFloat a, SafeFloat b) => new(a.Value - b.Value);
    public static SafeFloat operator -(SafeFloat a, float b) => new(a.Value - b);
    public static SafeFloat operator -(SafeFloat a, SafeInt b) => new(a.Value - b.Value);
    public static SafeFloat operator -(SafeFloat a, int b) => new(a.Value - b);
    public static SafeFloat operator ++(SafeFloat a) => a + 1;
    public static SafeFloat operator --(SafeFloat a) => a - 1;

    public static SafeFloat operator *(SafeFloat a, SafeFloat b) => new(a.Value * b.Value);
    public static SafeFloat operator *(SafeFloat a, SafeInt b) => new(a.Value * b.Value);
    public static SafeFloat operator /(SafeFloat a, SafeFloat b) => new(a.Value / b.Value);
    public static SafeFloat operator /(SafeFloat a, SafeInt b) => new(a.Value / b.Value);
    public static SafeFloat operator %(SafeFloat a, SafeFloat b) => new(a.Value % b.Value);
    public static SafeFloat operator %(SafeFloat a, SafeInt b) => new(a.Value % b.Value);

    public static bool operator ==(SafeFloat a, SafeFloat b) => a.Value == b.Value;
    public static bool operator !=(SafeFloat a, SafeFloat b) => a.Value != b.Value;
    public static bool operator ==(SafeFloat a, SafeInt b) => a.Value == b.Value;
    public static bool operator !=(SafeFloat a, SafeInt b) => a.Value != b.Value;
    public static bool operator ==(SafeFloat a, SafeLong b) => a.Value == b.Value;
    public static bool operator !=(SafeFloat a, SafeLong b) => a.Value != b.Value;
    public static bool operator >(SafeFloat a, SafeFloat b) => a.Value > b.Value;
    public static bool operator <(SafeFloat a, SafeFloat b) => a.Value < b.Value;
    public static bool operator >(SafeFloat a, SafeInt b) => a.Value > b.Value;
    public static bool operator <(SafeFloat a, SafeInt b) => a.Value < b.Value;
    public static bool operator >(SafeFloat a, SafeLong b) => a.Value > b.Value;
    public static bool operator <(SafeFloat a, SafeLong b) => a.Value < b.Value;
    public static bool operator >=(SafeFloat a, SafeFloat b) => a.Value >= b.Value;
    public static bool operator <=(SafeFloat a, SafeFloat b) => a.Value <= b.Value;
    public static bool operator >=(SafeFloat a, SafeInt b) => a.Value >= b.Value;
    public static bool operator <=(SafeFloat a, SafeInt b) => a.Value <= b.Value;
    public static bool operator >=(SafeFloat a, SafeLong b) => a.Value >= b.Value;
    public static bool operator <=(SafeFloat a, SafeLong b) => a.Value <= b.Value;
}
