using Engine.Drawing;
using Engine.Physics;

namespace GamePlay.Battle;

// The map's rooms.
public sealed partial class MapObj
{
    /// <summary>The height from floor to floor.</summary>
    const float FloorHeight = 7.04f;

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

    /// <summary>
    /// Where one sees what flies at a height: above the earth, and between the outer walls of the floor there. Where that ends with a terrace it has no wall.
    /// </summary>
    public Vector4 BetweenWalls(float height)
    {
        MapRoom? first = null, last = null;
        float earth = float.MaxValue;
        foreach (MapRoom room in roomList)
        {
            earth = MathF.Min(earth, room.Owner.Position.Y);
            if (height - room.Owner.Position.Y is < 0 or >= FloorHeight) continue;
            if (first == null || room.Owner.Position.X < first.Owner.Position.X) first = room;
            if (last == null || room.Owner.Position.X > last.Owner.Position.X) last = room;
        }
        Vector4 view = Area.Everything;
        if (roomList.Count > 0) view.Y = earth;
        if (first is { IsTerrace: false }) view.X = first.GetSidePos().x;
        if (last is { IsTerrace: false }) view.Z = last.GetSidePos().y;
        return view;
    }

    static MapRoom? FirstRoom()
    {
        foreach (Collider one in found)
            if (one.Get<MapRoom>() is { } room) return room;
        return null;
    }
}
