namespace Structure;

/// <summary>A weighted entry of a shop's draw.</summary>
public sealed class RandomData
{
    public int id;
    public int weight;
    public RandomType type;
    public int num;
    public float ratio;
}
