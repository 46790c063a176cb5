/// <summary>Three numbers in one cell of a table.</summary>
public struct Float3(float x, float y, float z)
{
    public float x = x;
    public float y = y;
    public float z = z;

    public static Float3 zero => default;

    public readonly Vector3 vector3 => new(x, y, z);

    public override readonly string ToString() => $"Float3 ({x}, {y}, {z})";
}
