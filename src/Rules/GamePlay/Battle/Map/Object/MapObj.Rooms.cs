using Engine.Physics;

namespace GamePlay.Battle;

// The map's rooms.
public sealed partial class MapObj
{
    static readonly List<Collider> found = [];

    readonly List<MapRoom> roomList = [];

    /// <summary>Rooms opened in this battle, those open from the start included.</summary>
    public int RoomUnlockCount { get; private set; }

    public void AddMapRoom(MapRoom room) => roomList.Add(room);

    public MapRoom? GetRoom(int roomId) => roomList.Find(room => room.roomId == roomId);

    /// <summary>The room that a collider reaches into.</summary>
    public static MapRoom? GetRoom(Collider collider)
    {
        Space.Overlap(collider, found, Layers.Mask(Constants.LAYER_ROOM));
        return FirstRoom();
    }

    /// <summary>The room around a point.</summary>
    public static MapRoom? GetRoom(Vector2 pos)
    {
        Space.Overlap(pos, found, Layers.Mask(Constants.LAYER_ROOM));
        return FirstRoom();
    }

    /// <summary>Every room that a collider reaches into.</summary>
    public static List<MapRoom> GetAllRoom(Collider collider)
    {
        Space.Overlap(collider, found, Layers.Mask(Constants.LAYER_ROOM));
        List<MapRoom> rooms = [];
        foreach (Collider one in found)
            if (one.Get<MapRoom>() is { } room) rooms.Add(room);
        return rooms;
    }

    public void UnlockRoom(int roomId)
    {
        RoomUnlockCount++;
        MessageCenter.Broadcast(MessageConst.UnlockRoom, [roomId]);
    }

    static MapRoom? FirstRoom()
    {
        foreach (Collider one in found)
            if (one.Get<MapRoom>() is { } room) return room;
        return null;
    }
}
