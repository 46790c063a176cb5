using ConfigData;
using Engine.Paths;
using GamePlay.Battle;
using Thing = ContentBuilder.Check.Building.Thing;

namespace ContentBuilder.Check;

/// <summary>
/// Every door and barrier can be opened with what lies before it. Enemies always leave money; keys have to be found, and may be missing
/// now and then where nobody needs them for the way home.
/// </summary>
sealed class LockCheck
{
    readonly Building building;
    readonly MapConfig.Data map;
    readonly SearchPoint.Data[] points;
    readonly Dictionary<(int X, int Y), (Thing Thing, Block.Data Row)> locks = [];
    readonly HashSet<(int X, int Y)> reached = [];
    readonly Dictionary<int, int> spent = [];

    LockCheck(Content content, Building building, MapConfig.Data map)
    {
        this.building = building;
        this.map = map;
        points = [.. content.Rows<SearchPoint.Data>().Where(point => point.MapId == map.MapId)];
        foreach (Thing thing in building.Things)
        {
            if (thing.Kind is not ("Door" or "Barrier")) continue;
            Block.Data? row = content.Rows<Block.Data>().FirstOrDefault(block => block.MapId == map.MapId && $"{block.BlockId}" == thing.Id);
            if (row != null && row.UnlockType != EParamType.None) locks[building.CellOf(thing.Place)] = (thing, row);
        }
    }

    public static void Run(Content content, Building building, Thing start)
    {
        foreach (MapConfig.Data map in content.Rows<MapConfig.Data>())
            if (Path.GetFileName(map.Prefab) == building.Name) new LockCheck(content, building, map).Run(building.CellOf(start.Place));
    }

    void Run((int X, int Y) start)
    {
        Walk(start);
        while (locks.FirstOrDefault(one => IsAt(one.Key) && CanPay(one.Value.Row)) is { Value.Row: { } row }) Open(row, start);
        // Whoever can reach the landing place may lack keys for the rest, as long as they can be found with some luck.
        bool isHome = building.Things.Exists(thing => thing.Kind == "Landing" && reached.Contains(building.CellOf(thing.Place)));
        foreach ((var cell, (Thing thing, Block.Data row)) in locks)
            if (IsAt(cell) && !(isHome && CanFind(row.UnlockArg[0])))
                building.Report(thing.Element, $"nobody can open {thing}: there are too few {row.UnlockArg[0]} before it");
    }

    void Open(Block.Data row, (int, int) start)
    {
        if (IsKey(row)) spent[row.UnlockArg[0]] = spent.GetValueOrDefault(row.UnlockArg[0]) + row.UnlockArg[1];
        foreach (var (cell, one) in locks.ToArray())
            if (one.Row == row || row.BlockLinks.Contains(one.Row.BlockId)) locks.Remove(cell);
        Walk(start);
    }

    /// <summary>Goes wherever one gets without opening anything more.</summary>
    void Walk((int X, int Y) start)
    {
        reached.Clear();
        Queue<(int X, int Y)> next = new([start]);
        while (next.TryDequeue(out var cell))
        {
            if (locks.ContainsKey(cell) || building.Grid.Tile(cell.X, cell.Y) is not { } ways || !reached.Add(cell)) continue;
            if (ways.HasFlag(Directions.Left)) next.Enqueue((cell.X - 1, cell.Y));
            if (ways.HasFlag(Directions.Right)) next.Enqueue((cell.X + 1, cell.Y));
            if (ways.HasFlag(Directions.Up)) next.Enqueue((cell.X, cell.Y + 1));
            if (ways.HasFlag(Directions.Down)) next.Enqueue((cell.X, cell.Y - 1));
            foreach ((Thing from, Thing to) in building.Portals)
                if (building.CellOf(from.Place) == cell) next.Enqueue(building.CellOf(to.Place));
        }
    }

    bool IsAt((int X, int Y) cell) =>
        reached.Contains((cell.X - 1, cell.Y)) || reached.Contains((cell.X + 1, cell.Y))
        || reached.Contains((cell.X, cell.Y - 1)) || reached.Contains((cell.X, cell.Y + 1));

    bool CanPay(Block.Data row) => !IsKey(row) || CountSure(row.UnlockArg[0]) - spent.GetValueOrDefault(row.UnlockArg[0]) >= row.UnlockArg[1];

    static bool IsKey(Block.Data row) => row.UnlockArg is [int item, _] && BattleBagManager.IsKeyMoney(item);

    /// <summary>
    /// How many of an item whoever searches everything within reach finds even with bad luck: nothing is drawn twice, and all else in the pool comes first.
    /// </summary>
    int CountSure(int item) =>
        Draws().GroupBy(static pool => pool).Sum(pool => Math.Max(Math.Min(pool.Count(), PoolOf(pool.Key).Length) - PoolOf(pool.Key).Count(one => one != item), 0));

    bool CanFind(int item) => Draws().Any(pool => PoolOf(pool).Contains(item));

    /// <summary>The pools from which everything within reach draws.</summary>
    IEnumerable<int> Draws() => building.Things.Where(thing => thing.Kind == "Search" && reached.Contains(building.CellOf(thing.Place)))
        .SelectMany(thing => points.FirstOrDefault(point => $"{point.PointId}" == thing.Id)?.PoolIndex1 ?? []);

    int[] PoolOf(int number) => Column.Find(typeof(MapConfig.Data), $"ItemPool{number}")?.Get(map) as int[] ?? [];
}
