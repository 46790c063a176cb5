namespace ConfigData;

/// <summary>Places of a figure that a suit dresses.</summary>
public enum ESkinPart
{
    Rifle = 0,
    Body = 1,
    Face = 2,
    Hat = 3,
    Trous = 4,
    Back = 5,
}
