using ContentBuilder.Check;
using Engine.Templates;

namespace Game.Tests;

public sealed class ContentCheckTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public ContentCheckTests()
    {
        Directory.CreateDirectory(Path.Combine(folder.FullName, "Bundles/ExcelData"));
        foreach (string file in Directory.EnumerateFiles(Path.Combine(TablePackage.Assets, "Bundles/ExcelData")))
            File.Copy(file, Path.Combine(folder.FullName, "Bundles/ExcelData", Path.GetFileName(file)));
        string[] classes = [.. File.ReadLines(Path.Combine(TablePackage.Assets, "open.txt")).Where(line => !line.StartsWith("Assets/"))];
        File.WriteAllLines(Path.Combine(folder.FullName, "open.txt"), ["Assets/Bundles/*  # all there is", .. classes]);
    }

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void Our_tables_hold_nothing_wrong() => Assert.Empty(ContentCheck.Run(TablePackage.Assets));

    [Theory]
    [InlineData("Skill", "200", "\"BulletKeyId\"", "\"BulletKey\"", "there is no column BulletKey")]
    [InlineData("Skill", "200", "\"BulletKeyId\": 200", "\"BulletKeyId\": \"200\"", "BulletKeyId can't be \"200\"")]
    [InlineData("Skill", "200", "[\"Nearly\"]", "[\"Nearest\"]", "FindType can't be")]
    [InlineData("Skill", "200", "\"BulletKeyId\": 200", "\"BulletKeyId\": 200, \"BulletKeyId\": 300", "BulletKeyId stands here twice")]
    [InlineData("Skill", "200", "\"200\": {", "\"300\": {", "KeyId is 200 and not as in the key")]
    [InlineData("Skill", "200", "\"Ratio\": 1", "\"Ratio\": 0", "Ratio must be above 0")]
    [InlineData("Skill", "200", "\"ThrowSkill\"", "\"ThrowSkil\"", "Logic: there is no class ThrowSkil")]
    [InlineData("Skill", "200", "\"ThrowSkill\"", "\"UnitManager\"", "Logic: there is no [Skill(\"UnitManager\")] on that class")]
    [InlineData("Skill", "200", "\"ThrowSkill\"", "\"ThrowBullet\"", "Logic: there is no [Skill(\"ThrowBullet\")] on that class")]
    [InlineData("Skill", "200", "\"atk_200\"", "\"atk_20\"", "AtkSound: there is no row in Sound for atk_20")]
    [InlineData("Skill", "150", "[\"Prohibit\"]", "[]", "CheckTrigger must be Prohibit: effect 2")]
    [InlineData("Skill", "100", "[\"Idle\", \"HasTarget\"]", "[\"Idle\"]", "MachineGunSkill begins with its target")]
    [InlineData("EffectParam", "2", "[150]", "[100]", "would never come to an end")]
    [InlineData("BuffTemplate", "43", "\"Time\": -1", "\"Time\": 1", "Boss2Skill takes it back", "Skill", "30021")]
    [InlineData("Skill", "20061", "\\\"addBuffId\\\":42", "\\\"addBuffId\\\":43210", "Param: there is no BuffTemplate 43210")]
    [InlineData("Skill", "20061", "\\\"addBuffId\\\":42", "\\\"addBuffId\\\":\\\"42\\\"", "Param: addBuffId can't be 42")]
    [InlineData("Skill", "30070", "\\\"bombId\\\":30070", "\\\"bombId\\\":30080", "Param: there is no Bomb 30080")]
    [InlineData("Skill", "30061", "\\\"summonId\\\":30062", "\\\"summonId\\\":30082", "Param: there is no Summoner 30082")]
    [InlineData("Bullet", "104", "\"PassNum\": 1", "\"PassNum\": 1, \"Prefab\": \"Assets/Bundles/x.prefab\"", "Prefab of an upgrade would replace the main row's")]
    [InlineData("Character", "2004", "\"BaseProperty\": [2004]", "\"BaseProperty\": [2044]", "BaseProperty: there is no CharacterProperty 2044")]
    [InlineData("Character", "2004", "Assets/Bundles", "Assets/Bundels", "Prefab: there is no Assets/Bundels")]
    [InlineData("CharacterProperty", "1001", "\"Crit\": 1.5", "\"Crit\": 0", "critical hits deal nothing", "Character")]
    [InlineData("CharacterProperty", "90011", "\"SpeedDelta\"", "\"CritRatio\"", "buffs don't pass on CritRatio", "BuffTemplate", "11")]
    [InlineData("Bomb", "13033", "\"BombAtk1\": 2.08", "\"BombAtk1\": 1.6", "BombAtk1 of Bomb 13033 adds 30.8%", "BattleLearn", "1333")]
    [InlineData("Bullet", "105", "\"VolleyNum\": 1", "\"VolleyNum\": 2", "VolleyNum of Bullet 105 adds 2,", "BattleLearn", "105")]
    [InlineData("BattleLearnWeight", "1014", "\"Weight2_2\": 1,", "", "Weight2_2 is 0")]
    [InlineData("WaveTemplate1", "7", "\"BornIds\": [99]", "\"BornIds\": []", "without BornIds nobody comes")]
    [InlineData("SearchPoint", "10102", "[5, 11, 3]", "[5, 13, 3]", "the map's ItemPool13 is empty")]
    [InlineData("Chapter1", "2", "\"UnlockSurvivorNum\": 2", "\"UnlockSurvivorNum\": 4", "asks for more survivors")]
    [InlineData("dif1", "7", "\"7\": {\"Id\": 7", "\"8\": {\"Id\": 8", "a chapter 7 without a row in dif1", "Global", "0")]
    [InlineData("ChapterChest", "1", "\"Reward1Num\": [100, 40]", "\"Reward1Num\": []", "Reward1Ids and Reward1Num must have the same length")]
    [InlineData("Language", "tansuodu", "\"RU\": \"Исследовано: {0}%\"", "\"RU\": \"Исследовано: {1}%\"", "RU fills in {1}")]
    [InlineData("Language", "seeYou", "\"KO\": \"우주선에서 봐요!\"", "\"KO\": \"\"", "has no text in KO")]
    [InlineData("Global", "0", "\"PvpPlayerCount\": 4", "\"PvpPlayerCount\": 6", "DiffId must name 5", "PvpDiffGroup", "1")]
    [InlineData("PartLevel", "101", "\"CostIds\": [2]", "\"CostIds\": [6]", "it can't cost gems")]
    [InlineData("GachaInfoData", "101", "60%", "66%", "must show 60% for Quality1", "StoneStore", "1")]
    [InlineData("GachaInfoData", "1101", "80%", "88%", "must show 20%, 80%, not 20%, 88%", "EquipStore", "1")]
    [InlineData("GachaInfoData", "302", "25%", "35%", ", not 50%, 35%, ", "Global", "0")]
    [InlineData("EquipStage", "3", "\"MaxLevel\": 10", "\"MaxLevel\": 11", "row 11 is missing: pieces rise to this level", "EquipUpgrade")]
    [InlineData("QualityUpgrade", "4#@#1", "\"NextQuality\": 5", "\"NextQuality\": 7", "pieces are merged into this quality", "QualityUpgrade")]
    [InlineData("QualityUpgrade", "4#@#1", "\"Level\": 1", "\"Level\": 0", "can't be taken apart")]
    [InlineData("WeaponLevel", "200#@#2", "4002", "4001", "Cost1 must ask for pieces of this weapon")]
    [InlineData("WeaponLevel", "200#@#2", "\"x\": 4002, \"y\"", "\"x\": 4002, \"Y\"", "Cost1 can't be {\"x\": 4002, \"Y\"")]
    [InlineData("Weapon", "1100", "\"1100\": {\"WeaponId\": 1100", "\"1200\": {\"WeaponId\": 1200", "EWeaponType has no member for it")]
    [InlineData("Recharge", "2", "kestrune.gem2", "kestrune.gem1", "com.kestrune.gem1 is sold by another row already")]
    [InlineData("EveryPeriodStore", "103#@#1", "\"CostNum\": 20, ", "", "it has no price")]
    [InlineData("EveryPeriodStore", "104#@#1", "\"ProductId\": \"com.kestrune.day\", ", "", "needs a ProductId")]
    [InlineData("FestivalActivity", "1", "yyyy-02-14 23:59:59", "yyyy-02-29 23:59:59", "'yyyy-02-29 23:59:59' is no date and time")]
    [InlineData("PassPoint", "5#@#12", "\"Point\": 30", "\"Point\": 35", "pass 4 is on the same track and lacks this step")]
    [InlineData("PassPoint", "4#@#12", "\"Point\": 30", "\"Point\": 3", "Point may not fall")]
    [InlineData("Task", "2003", "\"2003\": {\"ID\": 2003", "\"2013\": {\"ID\": 2013", "row 2003 is missing: whoever has done a guided task", "Task")]
    [InlineData("WeaponSupplyGroup", "1", "[31, 32, 41, 42]", "[31, 32, 42]", "both offers of each of its weapons")]
    [InlineData("VipCard", "AvoidAdMonth", "AvoidAdMonth", "Type5", "row AvoidAdMonth is missing: the store shows this card", "VipCard")]
    [InlineData("EquipStage", "1", "\"1\": {", "\"4\": {", "row 1 is missing: each piece of equipment begins in it", "EquipStage")]
    [InlineData("DiceBoard", "7", "\"7\": {", "\"36\": {", "row 7 is missing: the dice game's board has this cell", "DiceBoard")]
    [InlineData("Global", "0", "\"BagAddMax\": 5", "\"BagAddMax\": 50", "the bag has fewer cells")]
    [InlineData("ChapterChest", "3", "\"Type\": 1", "\"Type\": 3", "Type must be 1 or 2")]
    [InlineData("MapConfig", "102", "\"TotalSearchCount\": 43", "\"TotalSearchCount\": 36", "TotalSearchCount must be 43")]
    public void A_planted_mistake_is_found_with_its_file_and_row(
        string table, string key, string right, string wrong, string message, string? blamed = null, string? blamedKey = null)
    {
        string file = Path.Combine(folder.FullName, $"Bundles/ExcelData/Excel{table}Data.json");
        string[] lines = File.ReadAllLines(file);
        int line = Array.FindIndex(lines, text => text.StartsWith($"  \"{key}\": {{"));
        int cell = Array.FindIndex(lines, line, text => text.Contains(right));
        Assert.True(cell >= 0, "The document has changed: plant the mistake elsewhere.");
        lines[cell] = lines[cell].Replace(right, wrong);
        File.WriteAllLines(file, lines);

        IReadOnlyList<TemplateProblem> problems = ContentCheck.Run(folder.FullName);
        Assert.Contains(problems, problem => problem.Message.Contains(message)
            && problem.File == $"Assets/Bundles/ExcelData/Excel{blamed ?? table}Data.json"
            && (blamed != null || problem.Line == line + 1)
            && (blamedKey == null || problem.Message.StartsWith(blamedKey + ": ")));
    }

    [Fact]
    public void A_table_without_which_no_game_starts_may_not_be_empty()
    {
        File.WriteAllText(Path.Combine(folder.FullName, "Bundles/ExcelData/ExcelModTaskData.json"), "{}");
        TemplateProblem problem = Assert.Single(ContentCheck.Run(folder.FullName));
        Assert.Equal(("Assets/Bundles/ExcelData/ExcelModTaskData.json", "the game can't do without any row"), (problem.File, problem.Message));
    }

    [Fact]
    public void A_festival_needs_its_decorations()
    {
        File.Delete(Path.Combine(folder.FullName, "open.txt"));
        Assert.Contains(ContentCheck.Run(folder.FullName), static problem => problem.Message == "1: Dir: there is no Assets/Bundles/Prefabs/MapActivity/Lantern");
    }

    [Fact]
    public void A_movement_that_a_figure_lacks_is_named()
    {
        Write("Prefabs/Battle/Character/2103.prefab", """<Object><CharObj offset="0 2"/><SkeletonRenderer data="Skeleton/gunner"/></Object>""");
        Write("Skeleton/gunner/rig.json", """{"animations": {"idle": {}, "run1": {}, "die": {}, "atk": {} } }""");
        Assert.Equal(["2103: Skeleton/gunner has no 'climb'", "2103: Skeleton/gunner has no 'born'", "2103: Skeleton/gunner has no 'skill'"],
            ContentCheck.Run(folder.FullName).Select(problem => problem.Message));
    }

    [Theory]
    [InlineData("<Text/><LocalizedText key=\"nowhere\"/>", "there is no text nowhere")]
    [InlineData("<MButton SoundName=\"ui_nowhere\"/>", "there is no row in Sound for ui_nowhere")]
    [InlineData("<PlaySound closeSoundName=\"ui_nowhere\"/>", "there is no row in Sound for ui_nowhere")]
    [InlineData("<SkeletonRenderer data=\"Skeleton/gunner\" animation=\"fly\"/>", "there is no movement fly")]
    [InlineData("<SkeletonRenderer data=\"Skeleton/gunner\" animation=\"idle\"/><SkeletonRenderer animation=\"fly\"/>", null)]
    [InlineData("<Text/><LocalizedText key=\"seeYou\"/><MButton soundName=\"ui_close\"/><MButton soundName=\"\"/>", null)]
    public void What_a_template_names_must_be_there(string parts, string? message)
    {
        Write("Skeleton/gunner/rig.json", """{"animations": {"idle": {} } }""");
        Write("Prefabs/UI/Page.prefab", $"<Object>\n{parts}\n</Object>");
        Assert.Equal(message == null ? [] : [("Assets/Bundles/Prefabs/UI/Page.prefab", 2, message)],
            ContentCheck.Run(folder.FullName).Select(problem => (problem.File, problem.Line, problem.Message)));
    }

    /// <summary>The build names them when it packs them. Until then the checks do without.</summary>
    [Theory]
    [InlineData("""<Object><CharObj offset="0 2"></Object>""", "{}")]
    [InlineData("""<Object><SkeletonRenderer data="Skeleton/gunner"/></Object>""", """{"animations": {"idle": {} "run1": {} } }""")]
    [InlineData("""<Object><SkeletonRenderer data="Skeleton/gunner"/></Object>""", """{"animations": {"idle": {}, "idle": {} } }""")]
    public void A_broken_figure_ends_no_check(string template, string rig)
    {
        Write("Prefabs/Battle/Character/2103.prefab", template);
        Write("Skeleton/gunner/rig.json", rig);
        Assert.Empty(ContentCheck.Run(folder.FullName));
    }

    [Theory]
    [InlineData("Products", "{\n  \"Products\" {} }", 2, "'{' is invalid")]
    [InlineData("QueltoSettings", "{\n  // None.\n  \"_minLogLvl\": 1 }", 3, "'_minLogLvl' could not be mapped")]
    [InlineData("QueltoSetings", "{}", 1, "no class with settings for QueltoSetings")]
    [InlineData("PublisherSettings", "{\n  \"PvpOpenABConfig\": {\"Open\": true},\n  \"PetABConfig\": {\"Opn\": true} }", 3, "'Opn' could not be mapped")]
    [InlineData("PublisherSettings", "{\n  \"ContextSDKConfiguration\": {\"enabled\": false},\n  \"ZifContextSDKConfiguration\": {\"enabld\": false} }",
        3, "'enabld' could not be mapped")]
    [InlineData("PublisherSettings", "{\n  \"PetABCnfig\": {} }", 2, "no class with settings for PetABCnfig")]
    [InlineData("PublisherSettings", "{\n  \"PetABConfig\": {\n    \"Open\": true,\n    \"petFunc\": 9999 } }", 4, "petFunc: there is no FunctionUnlock 9999")]
    [InlineData("PublisherSettings", "{\n  \"ChapterABConfig\": {\"Open\": true, \"ChapterName\": \"dif1\"} }", 2, "ChapterName: dif1 is no table like ChapterTemplate")]
    [InlineData("PublisherSettings", "{\n  \"ChapterABConfig\": {\"Open\": true, \"ChapterName\": \"Chapter9\"} }", 2, "ChapterName: there is no table Chapter9")]
    [InlineData("PublisherSettings", "{\n  \"ChapterDifficultyABConfig\": {\"DiffName\": \"dif2\"} }", 2, "DiffName: dif2 is empty")]
    [InlineData("PublisherSettings", "{\n  \"GemUnlockDoorABConfig\": {\"Open\": true, \"GemCount\": -50} }", 2, "GemCount: -50 is below 0")]
    [InlineData("PublisherSettings", "{\n  \"ChapterDynamicDifficultyABConfig\": {\"Open\": true, \"StartMultiplier\": -1} }", 2, "StartMultiplier: -1 is below 0")]
    [InlineData("PublisherSettings", "{\n  \"DavuvazuriGiftABConfig\": {\"DavuvazuriSkinId\": 44} }", 2, "DavuvazuriSkinId: there is no SkinSuit 44")]
    [InlineData("PublisherSettings", "{\n  \"PvpOpenABConfig\": {\"Open\": true},\n  \"PvpOpenABConfig\": {\"Open\": false} }", 3, "Duplicate propert")]
    [InlineData("PublisherSettings", "{\n  \"PvpOpenABConfig\": {\n    \"Open\": true,\n    \"Open\": false} }", 4, "Duplicate propert")]
    public void A_mistake_in_the_settings_is_found_with_its_line(string name, string text, int line, string message)
    {
        Write($"../Resources/{name}.json", text);
        TemplateProblem problem = Assert.Single(ContentCheck.Run(folder.FullName));
        Assert.Equal(($"Assets/Resources/{name}.json", line), (problem.File, problem.Line));
        Assert.Contains(message, problem.Message);
    }

    /// <summary>Whatever names its rows would look wrong, too, and hide it.</summary>
    [Fact]
    public void Of_a_missing_comma_the_build_tells_the_place_and_nothing_else()
    {
        string file = Path.Combine(folder.FullName, "Bundles/ExcelData/ExcelLanguageData.json");
        string[] lines = File.ReadAllLines(file);
        lines[10] = lines[10].TrimEnd(',');
        File.WriteAllLines(file, lines);
        Assert.Equal("Assets/Bundles/ExcelData/ExcelLanguageData.json(12): error CONTENT: broken JSON: "
            + "'\"' is invalid after a value. Expected either ',', '}', or ']'.", FailToBuild());
    }

    /// <summary>The build reads the developer's own settings, too: they may hold another key for the packages.</summary>
    [Fact]
    public void A_mistake_in_the_developers_settings_is_an_error_that_every_build_shows()
    {
        string usual = Directory.GetCurrentDirectory();
        Directory.SetCurrentDirectory(folder.FullName);
        File.WriteAllText("settings.local.json", """{ "Chaptr": 2 }""");
        try { Assert.StartsWith("ContentBuilder : error SETTINGS: settings.local.json: there is no setting 'Chaptr'", FailToBuild()); }
        finally { Directory.SetCurrentDirectory(usual); }
    }

    [Fact]
    public void A_mark_that_an_editor_puts_before_a_table_is_no_mistake()
    {
        string file = Path.Combine(folder.FullName, "Bundles/ExcelData/ExcelBulletData.json");
        File.WriteAllText(file, File.ReadAllText(file), System.Text.Encoding.UTF8);
        Assert.Empty(ContentCheck.Run(folder.FullName));
    }

    [Fact]
    public void Broken_and_missing_documents_are_named()
    {
        File.Delete(Path.Combine(folder.FullName, "Bundles/ExcelData/ExcelPvpWinRate1Data.json"));
        File.WriteAllText(Path.Combine(folder.FullName, "Bundles/ExcelData/ExcelActivityTimeDeltaData.json"), "{\n  \"1\": {},\n  \"2\" {}\n}");
        File.WriteAllText(Path.Combine(folder.FullName, "Bundles/ExcelData/ExcelPvpWinRate2Data.json"), "[]");
        File.WriteAllText(Path.Combine(folder.FullName, "Bundles/ExcelData/ExcelRankRobotData.json"), "{\n  \"1\": 5}");
        string[] places = [.. ContentCheck.Run(folder.FullName).Select(problem => $"{Path.GetFileName(problem.File)}({problem.Line})")];
        Assert.Equal(["ExcelActivityTimeDeltaData.json(3)", "ExcelPvpWinRate1Data.json(1)", "ExcelPvpWinRate2Data.json(1)", "ExcelRankRobotData.json(2)"], places.Order());
    }

    [Fact]
    public void Open_assets_are_listed_for_the_builder()
    {
        Write("Prefabs/UI/Page.prefab", """<Object><Image sprite="Texture/UI/Page/letter"/></Object>""");
        Content content = new(folder.FullName);
        ContentCheck.Run(content);
        Assert.Empty(content.Problems);
        Assert.Superset(new HashSet<string> { "Assets/Bundles/Texture/Icon/MoneyConfig/2.png", "Assets/Bundles/Texture/UI/Page/letter.png" }, content.OpenAssets.ToHashSet());
    }

    /// <summary>What the build says.</summary>
    string FailToBuild()
    {
        DirectoryInfo output = Directory.CreateTempSubdirectory("kestrune-");
        TextWriter usual = Console.Error;
        StringWriter told = new();
        Console.SetError(told);
        try { Assert.Equal(1, typeof(Content).Assembly.EntryPoint!.Invoke(null, [new[] { folder.FullName, output.FullName }])); }
        finally
        {
            Console.SetError(usual);
            output.Delete(true);
        }
        return told.ToString().Trim();
    }

    void Write(string path, string text)
    {
        string file = Path.Combine(folder.FullName, "Bundles", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
