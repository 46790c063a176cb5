/// <summary>Two numbers in one cell of a table.</summary>
public struct Float2(float x, float y)
{
    public float x = x;
    public float y = y;

    public static Float2 zero => default;

    public override readonly string ToString() => $"Float2 ({x}, {y})";
}
