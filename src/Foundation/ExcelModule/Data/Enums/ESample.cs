namespace ConfigData;

/// <summary>An example for new tables.</summary>
public enum ESample
{
    None = 0,
    One = 1,
    Two = 2,
    Three = 3,
}
