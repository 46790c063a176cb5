namespace ConfigData;

/// <summary>Ranks of enemies.</summary>
public enum EEnemyType
{
    Normal = 0,
    Elite = 1,
    Boss = 2,
}
