/*
 * Checks each building's scene by itself and against the tables that refer to it. The static Run
 * reads the scenes one after another, finds the hero's spawn point and makes a SceneCheck, whose
 * constructor measures the rooms that the later steps rely on. The instance's Run then tests
 * places, ways and ladders, CheckRows compares numbers with rows, and LockCheck gets the same
 * building and start. Mistakes in a scene are reported at its element, mistakes in a table at the
 * row.
 */
using System.Numerics;
using ConfigData;
using Engine.Paths;
using GamePlay.Battle;
using Thing = ContentBuilder.Check.Building.Thing;

namespace ContentBuilder.Check;

/// <summary>
/// The buildings: the rooms leave no hole, there is a way from where the hero lands to every one and every thing, all stands on a floor
/// and clear of the walls, and what looks like a ladder or a door is one on the road map too.
/// </summary>
sealed class SceneCheck
{
    /// <summary>The number of the spawn point at which the hero lands.</summary>
    const string HeroBorn = "100";

    /// <summary>The distance from the middle of a wall or a shut door at which there is room to stand.</summary>
    const float WallReach = 0.6f;

    /// <summary>What rounding leaves between two rooms.</summary>
    const float Gap = 0.01f;

    readonly Content content;
    readonly Building building;
    readonly PathFinder finder;

    /// <summary>The rooms and their widths. No number when a room's template can't be read: then nothing is wrong with what stands beside it.</summary>
    readonly Dictionary<Thing, float> rooms;

    SceneCheck(Content content, Building building)
    {
        this.content = content;
        this.building = building;
        finder = new(building.Grid);
        // The width is the first number of the collider's size. NaN makes each later comparison
        // false, which is how a room that can't be measured passes without a report.
        rooms = building.Things.Where(static thing => thing.Kind == "Room").ToDictionary(static room => room, room =>
            Markup.Read(Path.Combine(content.Folder, $"Bundles/{room.Template}.prefab"))?.Element("BoxCollider") is { } walls
                && Building.Numbers(walls, "size") is [var width, ..]
                ? width
                : float.NaN);
    }

    public static void Run(Content content)
    {
        string scenes = Path.Combine(content.Folder, "Bundles/Scenes");
        if (!Directory.Exists(scenes)) return;
        foreach (string path in Directory.EnumerateFiles(scenes, "Map*.scene").Order(StringComparer.Ordinal))
        {
            if (Read(content, path) is not { } building) continue;
            // All ways are measured from this point, so without it the building gets this one
            // report and its other checks are skipped.
            if (building.Things.Find(thing => thing.Kind == "Born" && thing.Id == HeroBorn) is not { } start)
            {
                building.Report(building.Drawing, $"without a spawn point {HeroBorn} the hero has nowhere to land");
                continue;
            }
            SceneCheck check = new(content, building);
            check.Run(start);
            check.CheckRows();
            LockCheck.Run(content, building, start);
        }
    }

    /// <summary>Rooms, whoever waits or comes, and whatever can be searched are known by their numbers, in each chapter that plays here.</summary>
    void CheckRows()
    {
        // Several maps may use one building, and each is compared with its own rows. Ids in a
        // scene are text and those in tables are numbers, so the numbers are turned into text for
        // the sets below.
        foreach (MapConfig.Data map in content.Rows<MapConfig.Data>().Where(map => Path.GetFileName(map.Prefab) == building.Name))
        {
            HashSet<string> known = [.. content.Rows<Room.Data>().Where(room => room.MapId == map.MapId).Select(room => $"{room.RoomId}")];
            foreach (Thing room in rooms.Keys.Where(room => !known.Contains(room.Id!)))
                building.Report(room.Element, $"map {map.MapId} has no Room row for {room}");
            HashSet<(string, string?)> points =
                [.. content.Rows<SearchPoint.Data>().Where(point => point.MapId == map.MapId).Select(point => ($"{point.PointId}", $"{point.RoomId}"))];
            HashSet<string> blocks = [.. content.Rows<Block.Data>().Where(block => block.MapId == map.MapId).Select(block => $"{block.BlockId}")];
            foreach (Thing thing in building.Things.Where(thing => Numbering(thing) == nameof(Block) && !blocks.Contains(thing.Id ?? "")))
                building.Report(thing.Element, $"map {map.MapId} has no Block row for {thing}");
            // A search point is known by its number together with its room, so the right number in
            // the wrong room is reported. One that lies in no known room is passed over.
            foreach (Thing thing in building.Things.Where(thing => thing.Kind == "Search"))
                if (RoomAround(thing) is { } room && !points.Contains((thing.Id!, room.Id)))
                    building.Report(thing.Element, $"map {map.MapId} has no SearchPoint row for {thing} in {room}");
            // Chapters refer to the map's Id, while the rows above are matched by its MapId.
            foreach (ChapterTemplate.Data chapter in content.Table(nameof(Chapter1)).Values.Cast<ChapterTemplate.Data>().Where(chapter => chapter.MapConfigId == map.Id))
            {
                HashSet<string> survivors = [.. content.Rows<Survivor.Data>().Where(one => one.ChapterId == chapter.Id).Select(one => $"{one.PointId}")];
                foreach (Thing thing in building.Things.Where(thing => thing.Kind == "Survivor" && !survivors.Contains(thing.Id!)))
                    building.Report(thing.Element, $"chapter {chapter.Id} has no Survivor row for {thing}");
                int places = building.Things.Count(static thing => thing.Kind == "ModTaskPlace");
                IEnumerable<ModTask.Data> missions = content.Rows<ModTask.Data>().Where(mission => mission.Chapters.Contains(chapter.Id));
                // The first of TaskArgs is the number of devices asked for: 4 with 3 places is
                // reported. An empty list counts as 0 and passes.
                foreach (ModTask.Data mission in missions.Where(static mission => BattleModTaskManager.Make(mission.TaskType) is BattleModTask_SearchPoint))
                    content.Unless(mission, mission.TaskArgs.FirstOrDefault() <= places, $"TaskArgs: {building.Name} has room for {places} devices");
            }
            // This ends the work on the map when its wave table is unknown or of another kind, so
            // a check that has to run for all maps must stand above it.
            if (Tables.Find(map.WaveTemplate ?? "") is not { } table || table.RowType != typeof(WaveTemplate.Data)) continue;
            HashSet<string?> borns = [.. building.Things.Where(IsSpawnPoint).Select(point => point.Id)];
            foreach (WaveTemplate.Data wave in content.Table(table.Name).Values.Cast<WaveTemplate.Data>())
                foreach (int id in wave.BornIds.Where(id => !borns.Contains($"{id}"))) content.Report(wave, $"BornIds: {building.Name} has no spawn point {id}");
        }
    }

    static bool IsSpawnPoint(Thing thing) => thing.Kind.StartsWith("Born", StringComparison.Ordinal);

    /// <summary>What is found by its number, and with what else it shares them; null for all that isn't.</summary>
    static string? Numbering(Thing thing) => thing.Kind switch
    {
        "Room" or "Search" or "Survivor" => thing.Kind,
        "Door" or "Barrier" or "Portal" => nameof(Block),
        _ => IsSpawnPoint(thing) ? "Born" : null,
    };

    static Building? Read(Content content, string path)
    {
        string name = Path.GetFileNameWithoutExtension(path);
        if (Markup.Read(path) is not { } scene) return null;
        if (scene.Descendants(nameof(RoadMap)).FirstOrDefault() is { } drawing) return new(content, name, scene, drawing);
        content.Problems.Add(new(Building.FileOf(name), 1, "a building needs a RoadMap"));
        return null;
    }

    void Run(Thing start)
    {
        // Doors, barriers and portals share one set of numbers, so door 3 and portal 3 clash,
        // while door 3 and room 3 don't. The first holder of a number passes and the others are
        // reported.
        foreach (var things in building.Things.Where(thing => thing.Id != null && Numbering(thing) != null).GroupBy(thing => (Numbering(thing), thing.Id)))
            foreach (Thing twin in things.Skip(1)) building.Report(twin.Element, $"{twin} has the number of another one");

        foreach (var floor in rooms.Keys.GroupBy(room => room.Place.Y)) CheckRow([.. floor.OrderBy(room => room.Place.X)]);

        List<Vector2> way = [];
        foreach (Thing thing in building.Things)
        {
            switch (thing.Kind)
            {
                // A room's place is its left edge, so the goal is its middle: a room at 10 with
                // width 8 is tested at 14. A width of NaN fails the pattern and skips the room.
                case "Room" when rooms[thing] is > 0 and var width:
                    CheckWay(thing.Place + new Vector2(width / 2, 0));
                    break;
                case "Born" or "Search" or "Survivor" or "Landing":
                    if (building.Things.Exists(wall =>
                        wall.Kind is "Wall" or "OuterWall" or "Door" && wall.Place.Y == thing.Place.Y && MathF.Abs(wall.Place.X - thing.Place.X) < WallReach))
                        building.Report(thing.Element, $"{thing} stands in a wall or a door");
                    (int x, int y) = building.CellOf(thing.Place);
                    // With no floor beneath it, a thing gets this report and no second one about
                    // the way.
                    if (building.Grid.Tile(x, y) == null) building.Report(thing.Element, $"{thing} stands on no floor");
                    else CheckWay(thing.Place);
                    break;
                // A ladder stands one cell below its lowest H, so the letter is looked for one
                // cell up; a barrier or a door stands on its own letter.
                case "Ladder" when CharAt(thing.Place + new Vector2(0, building.CellSize)) != 'H':
                    building.Report(thing.Element, "the road map has no H for this ladder");
                    break;
                case "VehiclePlace" when content.Rows<Vehicle.Data>().All(vehicle => $"{vehicle.ID}" != thing.Id):
                    building.Report(thing.Element, $"there is no Vehicle row for {thing}");
                    break;
                case "Barrier" when CharAt(thing.Place) != 'H':
                    building.Report(thing.Element, $"{thing} bars no ladder");
                    break;
                case "Door" when CharAt(thing.Place) != 'D':
                    building.Report(thing.Element, $"the road map has no D for {thing}");
                    break;
            }

            // Tries the direct way first, then a way through one portal: from the start to its
            // entrance and from its exit to the goal. A goal that takes two portals in a row
            // counts as out of reach.
            void CheckWay(Vector2 goal)
            {
                if (!Leads(start.Place, goal) && !building.Portals.Exists(portal => Leads(start.Place, portal.From.Place) && Leads(portal.To.Place, goal)))
                    building.Report(thing.Element, $"no way leads to {thing}");
            }
        }
        // The list is shared by all searches and is cleared first, or an earlier way would pass
        // for this one. An empty list afterwards means that there is no way.
        bool Leads(Vector2 from, Vector2 to)
        {
            way.Clear();
            finder.Find(building.InCells(from), building.InCells(to), way);
            return way.Count > 0;
        }

        RoadGrid grid = building.Grid;
        // The reverse of the ladder test above: the foot of each run of H needs a ladder in the
        // cell beneath. For H in rows 3 to 5 that is row 2. Rows start at 1 because row 0 has none
        // beneath it.
        for (int x = 0; x < grid.Width; x++)
            for (int y = 1; y < grid.Height; y++)
                if (grid[x, y] == 'H' && grid[x, y - 1] != 'H'
                    && !building.Things.Exists(thing => thing.Kind == "Ladder" && building.CellOf(thing.Place) == (x, y - 1)))
                    building.Report(building.Drawing, $"nothing shows the ladder in column {x + 1} of the road map");
    }

    /// <summary>Side by side, the rooms of a floor reach from one outer wall to the other.</summary>
    void CheckRow(Thing[] row)
    {
        // The row must be sorted by X and not be empty. A room at 0 with width 8 sets the end to
        // 8; a next one at 8.005 passes, one at 9 is reported. After a room of unknown width the
        // end is NaN, so its neighbour passes, and the count starts afresh from there.
        float end = row[0].Place.X;
        foreach (Thing room in row)
        {
            if (MathF.Abs(room.Place.X - end) > Gap) building.Report(room.Element, $"{room} begins at {room.Place.X}, and what stands before it ends at {end}");
            end = room.Place.X + rooms[room];
        }
        IEnumerable<Thing> walls = building.Things.Where(static thing => thing.Template.EndsWith("/OuterWall", StringComparison.Ordinal));
        // An outer wall may stand at either end of the row, within Gap.
        foreach (Thing wall in walls.Where(wall => wall.Place.Y == row[0].Place.Y))
            if (MathF.Abs(wall.Place.X - row[0].Place.X) > Gap && MathF.Abs(wall.Place.X - end) > Gap)
                building.Report(wall.Element, $"the rooms end at {end}, and this wall stands at {wall.Place.X}");
    }

    /// <summary>
    /// The left edge belongs to the room and the right edge doesn't, so a thing on the border of
    /// two rooms is in the right-hand one. A room of unknown width holds nothing.
    /// </summary>
    Thing? RoomAround(Thing thing) =>
        rooms.Keys.FirstOrDefault(room => room.Place.Y == thing.Place.Y && room.Place.X <= thing.Place.X && thing.Place.X < room.Place.X + rooms[room]);

    char CharAt(Vector2 place)
    {
        (int x, int y) = building.CellOf(place);
        return building.Grid[x, y];
    }
}
