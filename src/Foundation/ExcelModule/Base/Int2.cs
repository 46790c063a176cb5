/// <summary>Two whole numbers in one cell of a table: an id and an amount, or the ends of a range.</summary>
public struct Int2(int x, int y) : IEquatable<Int2>
{
    public int x = x;
    public int y = y;

    public static Int2 zero => default;

    public readonly bool Equals(Int2 other) => x == other.x && y == other.y;
    public override readonly bool Equals(object? obj) => obj is Int2 other && Equals(other);
    public override readonly int GetHashCode() => unchecked(x * 397) ^ y;
    public override readonly string ToString() => $"Int2 ({x}, {y})";
}
