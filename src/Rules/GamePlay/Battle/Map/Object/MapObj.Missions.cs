namespace GamePlay.Battle;

// Room for the devices of missions.
public sealed partial class MapObj
{
    readonly List<MapModTaskPlacePoint> modTaskPlacePointList = [];

    public void AddModTaskPlacePoint(MapModTaskPlacePoint point) => modTaskPlacePointList.Add(point);

    /// <summary>Puts devices of a kind in places that are still free.</summary>
    public void CreateModTaskPoint(int count, EModTaskType taskType)
    {
        if (modTaskPlacePointList.Count < count)
        {
            DLog.LogError($"配件任务布置点 可使用的点数量不足 当前有[{modTaskPlacePointList.Count}]个 需要[{count}]个");
            return;
        }
        for (int i = 0; i < count; i++)
        {
            int index = Dice.Play.Int(0, modTaskPlacePointList.Count);
            modTaskPlacePointList[index].CreatePoint(taskType);
            modTaskPlacePointList.RemoveAt(index);
        }
    }
}
