/// <summary>Four numbers in one cell of a table.</summary>
public struct Float4(float x, float y, float z, float w)
{
    public float x = x;
    public float y = y;
    public float z = z;
    public float w = w;

    public static Float4 zero => default;

    public override readonly string ToString() => $"Float4 ({x}, {y}, {z}, {w})";
}
