namespace ConfigData;

/// <summary>How a unit leaves the battle.</summary>
public class CharacterDie : Table<CharacterDie, int, CharacterDie.Data>
{
    public class Data : Row
    {
        [Label("死亡Id")] public int Id;
        [Label("死亡动画")] public bool HasAnim; // plays "die" before the effect
        [Label("特效"), AssetPath] public string? Prefab;
    }
}
