using ConfigData;
using Engine.Paths;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Every map has what its tables speak of, and a way to all of it.</summary>
public sealed class MapSceneTests
{
    /// <summary>Spawn points: one that never opens, and that of a room of the fourth house to which a gate leads.</summary>
    const int Anywhere = 99, Pumps = 23;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void A_map_has_all_that_its_tables_name(int chapter)
    {
        using BattleWorld world = new(chapter: chapter);
        MapObj map = MapObj.Instance;
        BattleData data = BattleWorld.Battle.data;
        // Some rooms have no other way in than a gate.
        Vector2[] starts = [map.GetBorn(Constants.PLAYER_BORN_ID)!.GetPosition(), .. map.blockList.OfType<MapBlockPortal>().Select(static gate => gate.Owner.Position)];
        List<Vector2> path = [];

        foreach (Room.Data row in Rows(Room.Keys, Room.Get).Where(row => row.MapId == data.MapId))
        {
            MapRoom? room = map.GetRoom(row.RoomId);
            Assert.True(room != null, $"room {row.RoomId} is missing");
            Float2 sides = room.GetSidePos();
            CanWalk(new((sides.x + sides.y) / 2, room.Owner.Position.Y), $"room {row.RoomId}");
            foreach (int born in row.BornLinks) Assert.Equal(row.RoomId, map.GetBorn(born)?.roomId);
        }
        foreach (Block.Data row in Rows(Block.Keys, Block.Get).Where(row => row.MapId == data.MapId))
            Assert.True(map.GetMapBlock(row.BlockId) != null, $"block {row.BlockId} is missing");
        foreach (SearchPoint.Data row in Rows(SearchPoint.Keys, SearchPoint.Get).Where(row => row.MapId == data.MapId))
        {
            SearchPointBase? point = map.GetSearchPointById(row.PointId);
            Assert.True(point != null, $"search point {row.PointId} is missing");
            CanWalk(point.Owner.Position, $"search point {row.PointId}");
        }
        List<MapSurvivor> people = [];
        foreach (SceneObject root in map.Owner.Scene!.Roots) root.GetAllBelow(people, true);
        foreach (Survivor.Data row in SurvivorManager.GetChapterSurvivorList(chapter))
        {
            MapSurvivor? survivor = people.Find(one => one.PointId == row.PointId);
            Assert.True(survivor != null, $"survivor {row.ID} has no place");
            CanWalk(survivor.Owner.Position, $"survivor {row.ID}");
        }
        List<MapModTaskPlacePoint> devices = [];
        foreach (SceneObject root in map.Owner.Scene!.Roots) root.GetAllBelow(devices);
        Vector2[] sought = [.. map.searchPointList.Select(static point => point.Owner.Position), .. people.Select(static one => one.Owner.Position)];
        foreach (MapModTaskPlacePoint device in devices) Assert.DoesNotContain(sought, thing => Vector2.Distance(thing, device.Owner.Position) < 1);
        foreach (int born in new[] { 11, 12, 34, 36, 37, 38, 99 }) Assert.NotNull(map.GetBorn(born));
        CanWalk(map.transExtraction.Position, "the landing place");

        void CanWalk(Vector2 place, string what)
        {
            Assert.True(starts.Any(start =>
            {
                map.roadDirTileMap.FindPath(start, place, path);
                return path.Count > 0 && Vector2.Distance(path[^1], place) < 0.1f;
            }), $"there is no way to {what}");
        }
    }

    /// <summary>No enemy opens a locked door: in a room that is still shut they would stand behind it for good.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(6)]
    public void Whoever_a_mission_calls_finds_a_way_to_a_hero_who_has_opened_nothing(int chapter)
    {
        using BattleWorld world = new(chapter: chapter);
        BattleManager battle = BattleWorld.Battle;
        Vector2 hero = BattleWorld.Hero.GetPosition();
        List<Vector2> path = [];
        int called = 0;
        string table = battle.data.mapConfig.WaveTemplate!;
        foreach (int key in WaveTemplate.GetKeys(table)!)
        {
            WaveTemplate.Data row = WaveTemplate.Get(table, key)!;
            if (row.BornType != EWaveBornType.LoopAtModTask) continue;
            // All at once.
            row.Interval = default;
            called += battle.GetModule<WaveManager>()!.GenEnemy(row, true);
        }
        world.Host.Run(0.1);
        EnemyCharState[] foes = [.. battle.units.units.Values.OfType<EnemyCharState>().Where(static foe => foe.wave?.BornType == EWaveBornType.LoopAtModTask)];
        Assert.Equal(called, foes.Length);
        Assert.All(foes, foe =>
        {
            MapObj.Instance.roadDirTileMap.FindPath(foe.GetPosition(), hero, path, endsAtBars: true);
            Assert.True(path.Count > 0 && Vector2.Distance(path[^1], hero) < 1, $"{foe.GetPosition()} is shut off");
        });
    }

    /// <summary>Else most of them would stand behind locked doors: where he was before, or in the room that he has left again.</summary>
    [Fact]
    public void A_wave_comes_to_the_side_of_a_gate_on_which_the_hero_is()
    {
        using BattleWorld world = new(chapter: 4);
        MapObj map = MapObj.Instance;
        PlayerCharState hero = BattleWorld.Hero;
        (Vector2 hall, Vector2 pumps) = (hero.GetPosition(), map.GetBorn(Pumps)!.GetPosition());
        Assert.Equal([Pumps], ComeTo(pumps));
        Assert.DoesNotContain(Pumps, ComeTo(hall));

        int[] ComeTo(Vector2 place)
        {
            hero.SetPosition(place);
            hero.CheckRoom();
            return [.. Enumerable.Range(0, 50).Select(_ => map.CheckBornId([Anywhere], Constants.AREA_INDEX_MAIN)).Distinct()];
        }
    }

    /// <summary>Wherever in front of a ladder he stands, and although he is wider than a cell.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void The_hero_gets_down_and_up_every_ladder(int chapter)
    {
        using BattleWorld world = new(chapter: chapter);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        RoadMap roads = MapObj.Instance.roadDirTileMap;
        foreach (MapBlock block in MapObj.Instance.blockList) block.UnlockFinish();
        PlayerCharState hero = BattleWorld.Hero;
        int ladders = 0;
        foreach ((Cell top, Cell foot) in Ladders(roads))
        {
            ladders++;
            foreach (float aside in new[] { -0.3f, 0, 0.3f })
            {
                hero.SetPosition(FeetOn(top) + new Vector2(aside, 0));
                Climb(-1, FeetOn(foot).Y);
                Climb(1, FeetOn(top).Y);
            }
        }
        Assert.True(ladders > 1);

        Vector2 FeetOn(Cell cell) => roads.CenterOf(cell) + new Vector2(0, roads.CellSize / 2);

        void Climb(int way, float height)
        {
            world.Host.RunUntil(() =>
            {
                hero.OnMove(0, way);
                return MathF.Abs(hero.GetPosition().Y - height) < 0.02f;
            }, 4);
            hero.OnEndMove();
            Assert.Equal(height, hero.GetPosition().Y, 0.02f);
        }
    }

    static IEnumerable<(Cell Top, Cell Foot)> Ladders(RoadMap roads)
    {
        for (int x = 0; x < 120; x++)
        {
            Cell? top = null;
            for (int y = 60; y >= 0; y--)
            {
                if (roads.TileAt(new(x, y)) is not { } ways) continue;
                if ((ways & (Directions.Left | Directions.Right)) == 0) continue;
                if (top is { } upper && ways.HasFlag(Directions.Up) && roads.TileAt(new(x, y + 1)) != null) yield return (upper, new(x, y));
                top = ways.HasFlag(Directions.Down) && roads.TileAt(new(x, y - 1)) != null ? new(x, y) : null;
            }
        }
    }

    static IEnumerable<T> Rows<T>(IEnumerable<int> keys, Func<int, T?> get) where T : class => keys.Select(key => get(key)!);
}
