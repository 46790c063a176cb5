using ContentBuilder.Check;

namespace Game.Tests;

/// <summary>A small house in which mistakes are planted.</summary>
public sealed class SceneCheckTests : IDisposable
{
    const string House = """
        <Scene>
          <Object key="roads" position="0 -1"><RoadMap CellSize="1" FloorLayer="Ground" HoleLayer="GroundHole">
            ============
                     H
                     H
            =====D======
          </RoadMap></Object>
          <Object name="Floor1">
            <Use template="Prefabs/Map/Room/Plain" position="0 0"><Set roomId="1"/></Use>
            <Use template="Prefabs/Map/Door" position="5.5 0"><Set id="1"/></Use>
            <Use template="Prefabs/Map/Ladder" position="9.5 0"/>
            <Use template="Prefabs/Map/Barrier" position="9.5 2"><Set id="51"/></Use>
            <Use template="Prefabs/Map/Born" position="2 0"><Set id="100"/></Use>
          </Object>
          <Object name="Floor2" position="0 3">
            <Use template="Prefabs/Map/Room/Plain" position="0 0"><Set roomId="2"/></Use>
            <Use template="Prefabs/Map/Search/Chest" position="3 0"><Set Id="7"/></Use>
          </Object>
        </Scene>
        """;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public SceneCheckTests()
    {
        Write("Prefabs/Map/Room/Plain.prefab", """<Object><BoxCollider size="5 2"/></Object>""");
        File.Copy(Path.Combine(TablePackage.Assets, "open.txt"), Path.Combine(folder.FullName, "open.txt"));
    }

    public void Dispose() => folder.Delete(true);

    [Theory]
    [InlineData("", "", null)]
    [InlineData("</Scene>", "", null)]                                                                                  // the build tells that
    [InlineData("Map/Ladder\" position=\"9.5 0\"/>", "Map/Ladder\" position=\"9.5 0\"/><Use template=\"Box\" position=\"1,5 zero\"/>", null)]
    [InlineData("Room/Plain\" position=\"0 0\"><Set roomId=\"1\"", "Room/Plane\" position=\"0 0\"><Set roomId=\"1\"", null)]
    [InlineData("RoadMap", "Map", "1: a building needs a RoadMap")]
    [InlineData("=====D======", "=====D=.====", "16: no way leads to Room 2; 17: no way leads to Search 7")]
    [InlineData("\"3 0\"", "\"3 1\"", "17: Search 7 stands on no floor")]
    [InlineData("\"2 0\"", "\"5 0\"", "13: Born 100 stands in a wall or a door")]
    [InlineData("Ladder\" position=\"9.5 0\"", "Ladder\" position=\"8.5 0\"",
        "2: nothing shows the ladder in column 10 of the road map; 11: the road map has no H for this ladder")]
    [InlineData("\"9.5 2\"", "\"7.5 2\"", "12: Barrier 51 bars no ladder")]
    [InlineData("\"5.5 0\"", "\"6.5 0\"", "10: the road map has no D for Door 1")]
    [InlineData("<Set id=\"100\"/></Use>", "<Set id=\"100\"/></Use><Use template=\"Prefabs/Map/BornRope\" position=\"3 0\"><Set id=\"100\"/></Use>",
        "13: BornRope 100 has the number of another one")]
    [InlineData("<Set roomId=\"2\"/>", "<Set roomId=\"1\"/>", "16: Room 1 has the number of another one")]
    [InlineData("<Set id=\"51\"/>", "<Set id=\"1\"/>", "12: Barrier 1 has the number of another one")]
    [InlineData("<Set roomId=\"1\"/></Use>", "<Set roomId=\"1\"/></Use><Use template=\"Prefabs/Map/OuterWall\" position=\"12 0\"/>",
        "9: the rooms end at 5, and this wall stands at 12")]
    [InlineData("<Set roomId=\"1\"/></Use>", "<Set roomId=\"1\"/></Use><Use template=\"Prefabs/Map/Room/Plain\" position=\"6 0\"/>",
        "9: Room begins at 6, and what stands before it ends at 5")]
    [InlineData("<Set roomId=\"2\"/></Use>", "<Set roomId=\"2\"/></Use><Use template=\"Prefabs/Map/VehiclePlace\" position=\"1 0\"><Set vehicleId=\"4\"/></Use>",
        "16: there is no Vehicle row for VehiclePlace 4")]
    [InlineData("id=\"100\"", "id=\"99\"", "2: without a spawn point 100 the hero has nowhere to land")]
    public void A_mistake_in_a_building_is_found_with_its_line(string right, string wrong, string? expected)
    {
        Write("Scenes/Map1.scene", right == "" ? House : House.Replace(right, wrong));
        Assert.Equal(expected ?? "", FindProblems());
    }

    /// <summary>The chest stands behind the door; the other place is before it.</summary>
    [Theory]
    [InlineData("3 0", "[1001, 50]", "[1031]", null)]
    [InlineData("3 -3", "[1031, 1]", "[1031]", null)]
    [InlineData("3 0", "[1031, 1]", "[1031]", "10: nobody can open Door 1: there are too few 1031 before it")]
    [InlineData("3 -3", "[1031, 2]", "[1031]", "10: nobody can open Door 1: there are too few 1031 before it")]
    [InlineData("3 -3", "[1031, 1]", "[1031, 1021]", "10: nobody can open Door 1: there are too few 1031 before it")]
    public void A_door_that_needs_what_lies_behind_it_is_found(string chest, string price, string pool, string? expected)
    {
        Write("Scenes/Map1.scene", House.Replace("\"3 0\"", $"\"{chest}\""));
        Write("ExcelData/ExcelMapConfigData.json", $$"""{"1": {"Id": 1, "MapId": 1, "Prefab": "Assets/Bundles/Scenes/Map1", "ItemPool8": {{pool}} } }""");
        Write("ExcelData/ExcelRoomData.json", """{"1": {"Id": 1, "MapId": 1, "RoomId": 1}, "2": {"Id": 2, "MapId": 1, "RoomId": 2}}""");
        Write("ExcelData/ExcelSearchPointData.json",
            """{"1": {"ID": 1, "PointId": 7, "MapId": 1, "RoomId": ROOM, "PoolIndex1": [8]}}""".Replace("ROOM", chest == "3 0" ? "2" : "1"));
        Write("ExcelData/ExcelBlockData.json", $$"""
            {"1": {"Id": 1, "MapId": 1, "BlockId": 1, "UnlockType": "CostMoney", "UnlockArg": {{price}} }, "51": {"Id": 51, "MapId": 1, "BlockId": 51} }
            """);
        Assert.Equal(expected ?? "", FindProblems());
    }

    [Fact]
    public void A_place_without_a_row_is_found_in_each_chapter_of_the_map()
    {
        Write("Scenes/Map1.scene", House.Replace("</Scene>", "<Use template=\"Prefabs/Map/Survivor\" position=\"3 0\"><Set PointId=\"2\"/></Use>"
            + "<Use template=\"Prefabs/Map/Portal\" position=\"1 0\"><Set id=\"81\"/></Use></Scene>"));
        Write("ExcelData/ExcelMapConfigData.json", """{"1": {"Id": 1, "MapId": 1, "Prefab": "Assets/Bundles/Scenes/Map1"}}""");
        Write("ExcelData/ExcelChapter1Data.json", """{"1": {"Id": 1, "MapConfigId": 1}, "2": {"Id": 2, "MapConfigId": 1}}""");
        Write("ExcelData/ExcelSurvivorData.json", """{"12": {"ID": 12, "ChapterId": 1, "PointId": 2}}""");
        Write("ExcelData/ExcelBlockData.json", """{"1": {"Id": 1, "MapId": 1, "BlockId": 1}, "51": {"Id": 51, "MapId": 1, "BlockId": 51}}""");
        Write("ExcelData/ExcelRoomData.json", """{"1": {"Id": 1, "MapId": 1, "RoomId": 1}}""");
        Write("ExcelData/ExcelSearchPointData.json", """{"1": {"ID": 1, "PointId": 7, "MapId": 1, "RoomId": 1}}""");
        Assert.Equal("16: map 1 has no Room row for Room 2; 17: map 1 has no SearchPoint row for Search 7 in Room 2; "
            + "19: map 1 has no Block row for Portal 81; 19: chapter 2 has no Survivor row for Survivor 2", FindProblems());
    }

    [Fact]
    public void A_wave_that_names_a_spawn_point_of_another_house_is_found()
    {
        Write("Scenes/Map1.scene", House);
        Write("ExcelData/ExcelMapConfigData.json", """{"1": {"Id": 1, "MapId": 1, "Prefab": "Assets/Bundles/Scenes/Map1", "WaveTemplate": "WaveTemplate1"}}""");
        Write("ExcelData/ExcelWaveTemplate1Data.json", """{"5": {"ID": 5, "BornIds": [100, 41]}}""");
        Assert.Contains("5: BornIds: Map1 has no spawn point 41", ContentCheck.Run(folder.FullName).Select(problem => problem.Message));
        Assert.DoesNotContain(ContentCheck.Run(folder.FullName), problem => problem.Message.EndsWith("spawn point 100"));
    }

    [Fact]
    public void A_mission_with_more_devices_than_its_house_has_places_for_is_found()
    {
        Write("Scenes/Map1.scene", House.Replace("</Scene>", "<Use template=\"Prefabs/Map/ModTaskPlace\" position=\"3 0\"/></Scene>"));
        Write("ExcelData/ExcelMapConfigData.json", """{"1": {"Id": 1, "MapId": 1, "Prefab": "Assets/Bundles/Scenes/Map1"}}""");
        Write("ExcelData/ExcelChapter1Data.json", """{"1": {"Id": 1, "MapConfigId": 1}}""");
        Write("ExcelData/ExcelModTaskData.json", """
            {"1": {"ID": 1, "Chapters": [1], "TaskType": "CloseSignalTransmitter", "TaskArgs": [1]},
             "2": {"ID": 2, "Chapters": [1], "TaskType": "ActiveScientificDevice", "TaskArgs": [2]},
             "3": {"ID": 3, "Chapters": [1], "TaskType": "Survive", "TaskArgs": [45]}}
            """);
        Assert.Equal(["2: TaskArgs: Map1 has room for 1 devices"],
            ContentCheck.Run(folder.FullName).Select(problem => problem.Message).Where(static message => message.Contains("devices")));
    }

    string FindProblems() => string.Join("; ", ContentCheck.Run(folder.FullName).Where(problem => problem.File == "Assets/Bundles/Scenes/Map1.scene")
        .OrderBy(problem => problem.Line).Select(problem => $"{problem.Line}: {problem.Message}"));

    void Write(string path, string text)
    {
        string file = Path.Combine(folder.FullName, "Bundles", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
