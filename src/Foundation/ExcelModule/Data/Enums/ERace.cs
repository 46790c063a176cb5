namespace ConfigData;

/// <summary>Sides of a battle.</summary>
public enum ERace
{
    None = 0,
    Player = 1,
    Enemy = 2,
}
