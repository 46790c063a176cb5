/// <summary>Four whole numbers in one cell of a table.</summary>
public struct Int4(int x, int y, int z, int w)
{
    public int x = x;
    public int y = y;
    public int z = z;
    public int w = w;

    public static Int4 zero => default;

    public override readonly string ToString() => $"Int4 ({x}, {y}, {z}, {w})";
}
