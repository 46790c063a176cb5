using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Maps with their rooms, doors and things to search, and the waves that come there.</summary>
static class MapCheck
{
    /// <summary>The item that fills the gauge.</summary>
    const int Battery = 1002;

    /// <summary>What a search gives without any pool of the map: silver, and a mod for a weapon.</summary>
    const int Silver = 0, Mod = 999;

    public static void Run(Content content)
    {
        ILookup<int, MapConfig.Data> maps = content.Rows<MapConfig.Data>().ToLookup(map => map.MapId);
        HashSet<(int Map, int Room)> rooms = [.. content.Rows<Room.Data>().Select(room => (room.MapId, room.RoomId))];
        foreach (Room.Data room in content.Rows<Room.Data>()) content.Unless(room, maps.Contains(room.MapId), $"there is no map {room.MapId}");
        foreach (Block.Data block in content.Rows<Block.Data>())
        {
            content.Unless(block, maps.Contains(block.MapId), $"there is no map {block.MapId}");
            if (block.UnlockType == EParamType.CostMoney)
                content.Unless(block, block.UnlockArg is [var item, > 0] && content.Find<BattleMoney.Data>(item) != null,
                    "UnlockArg must be an item and an amount");
        }
        foreach (SearchPoint.Data point in content.Rows<SearchPoint.Data>())
        {
            content.Unless(point, rooms.Contains((point.MapId, point.RoomId)), $"map {point.MapId} has no room {point.RoomId}");
            foreach (MapConfig.Data map in maps[point.MapId])
                foreach (int pool in point.PoolIndex1.Except([Silver, Mod]))
                    content.Unless(point, Column.Find(typeof(MapConfig.Data), $"ItemPool{pool}")?.Get(map) is int[] { Length: > 0 },
                        $"the map's ItemPool{pool} is empty");
        }
        foreach (MapConfig.Data map in content.Rows<MapConfig.Data>()) CheckMap(content, map);
        foreach (int type in new[] { 0, 1 })
            if (content.Rows<MapExcPlan.Data>().All(plan => plan.Type != type))
                content.ReportTable<MapExcPlan.Data>($"no battle starts without a plan of the type {type}");
    }

    static void CheckMap(Content content, MapConfig.Data map)
    {
        Global.Data? global = content.Find<Global.Data>(0);
        content.Unless(map, global == null || map.ItemPool1.Count(item => item == Battery) >= global.BatteryMax,
            "ItemPool1 must hold enough batteries to fill the gauge");
        int things = content.Rows<SearchPoint.Data>().Where(point => point.MapId == map.MapId).Sum(static point => point.PoolIndex1.Length);
        content.Unless(map, map.TotalSearchCount == things, $"TotalSearchCount must be {things}: so many things can be found");
        if (map.WaveTemplate == null || Tables.Find(map.WaveTemplate) is not { } table || table.RowType != typeof(WaveTemplate.Data))
        {
            content.Report(map, $"there is no wave table {map.WaveTemplate}");
            return;
        }
        WaveTemplate.Data[] waves = [.. content.Table(table.Name).Values.Cast<WaveTemplate.Data>()];
        int tracked = waves.Count(wave => wave.BornType is EWaveBornType.Fixed or EWaveBornType.Condition
            && content.Find<Character.Data>(wave.Character) is { EnemyType: not EEnemyType.Normal });
        content.Unless(map, tracked * (global?.WaveIdChapterProgressPercent ?? 0) <= 100, "its elites and bosses give more than 100 % of progress");
        foreach (WaveTemplate.Data wave in waves)
        {
            content.Positive(wave, wave.HpDelta);
            content.Positive(wave, wave.SpeedF);
            content.Positive(wave, wave.Count.x);
            content.Unless(wave, wave.BornIds.Length > 0, "without BornIds nobody comes");
            content.Unless(wave, wave.BornType != EWaveBornType.Condition || content.Find<WaveCondition.Data>(wave.Character) != null,
                $"there is no WaveCondition {wave.Character}");
        }
        foreach (var loop in waves.GroupBy(wave => wave.BornType))
            if (loop.Key is EWaveBornType.Extraction or EWaveBornType.LoopAfterTime or EWaveBornType.LoopAtModTask)
                content.Unless(loop.First(), loop.Max(wave => wave.Time) > 0, "a loop whose last wave comes at 0 seconds never ends");
    }
}
