/*
 * Holds the shelter's rooms under their room id, the same id by which ShelterUnlock lists what a
 * room gives at each level.
 */
namespace ConfigData;

/// <summary>Rooms of the shelter.</summary>
public class Shelter : Table<Shelter, int, Shelter.Data>
{
    public class Data : Row
    {
        [Label("房间")] public int Id;
        [Label("前置房间Id"), Key<Shelter>] public int PreId; // the room before it
        [Label("名称"), TextKey] public string? Name;
        [Label("描述1"), TextKey] public string? Desc1;
        [Label("详情prefab路径"), AssetPath] public string? Prefab;
    }
}
