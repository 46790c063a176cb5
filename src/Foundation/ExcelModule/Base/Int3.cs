/// <summary>Three whole numbers in one cell of a table.</summary>
public struct Int3(int x, int y, int z)
{
    public int x = x;
    public int y = y;
    public int z = z;

    public static Int3 zero => default;

    public override readonly string ToString() => $"Int3 ({x}, {y}, {z})";
}
