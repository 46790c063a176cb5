namespace GamePlay.Battle;

// Room for the devices of missions.
public sealed partial class MapObj
{
    readonly List<MapModTaskPlacePoint> modTaskPlacePointList = [];

    public void AddModTaskPlacePoint(MapModTaskPlacePoint point) => modTaskPlacePointList.Add(point);

    /// <summary>
    /// Puts devices of a kind in places that are still free, and into open rooms first: nobody finds what stands in the dark behind a locked door.
    /// </summary>
    public void CreateModTaskPoint(int count, EModTaskType taskType)
    {
        if (modTaskPlacePointList.Count < count)
        {
            DLog.LogError($"配件任务布置点 可使用的点数量不足 当前有[{modTaskPlacePointList.Count}]个 需要[{count}]个");
            return;
        }
        List<MapModTaskPlacePoint> inOpenRooms = modTaskPlacePointList.FindAll(static point => GetRoom(point.Owner.Position) is { IsUnlock: true });
        for (int i = 0; i < count; i++)
        {
            List<MapModTaskPlacePoint> places = inOpenRooms.Count > 0 ? inOpenRooms : modTaskPlacePointList;
            MapModTaskPlacePoint place = places[Dice.Play.Int(0, places.Count)];
            place.CreatePoint(taskType);
            inOpenRooms.Remove(place);
            modTaskPlacePointList.Remove(place);
        }
    }
}
