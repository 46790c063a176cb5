namespace ConfigData;

/// <summary>Physics layers of enemies, so that they don't all stand in one line.</summary>
public enum EEnemyLayer
{
    Random = 0,
    C1 = 1,
    C2 = 2,
    C3 = 3,
}
