namespace ConfigData;

/// <summary>Rooms of the maps.</summary>
public class Room : Table<Room, int, Room.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("房间ID")] public int RoomId;
        [Label("地图ID")] public int MapId;
        [Label("默认开启")] public bool DefaultOpen;
        [Label("解锁刷怪点ID")] public int[] BornLinks = []; // spawn points that open with it
    }
}
