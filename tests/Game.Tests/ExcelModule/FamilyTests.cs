/*
 * Covers the calls of ChapterTemplate, CDiff, WaveTemplate and CDifDelta that take the name of a
 * table as text and answer from that table. The constructor ships small documents and reloads
 * their tables; the tests then read the static tables and package.Log, where failed lookups leave
 * their messages.
 */
using ConfigData;

namespace Game.Tests.ExcelModule;

public sealed class FamilyTests : IDisposable
{
    readonly TablePackage package = new();

    public FamilyTests()
    {
        (string Table, string Text)[] documents =
        [
            ("ChapterTemplate", """{"3": {"MapConfigId": 100}}"""),
            ("Chapter1", """{"3": {"MapConfigId": 101}}"""),
            ("Chapter2", """{"3": {"MapConfigId": 102}}"""),
            ("CDiff", "{}"),
            ("dif1", """{"1": {}}"""),
            ("dif3", """{"4": {"MstHpMultiplier": 0.5}}"""),
            ("DangerLv", """{"1": {}, "2": {}}"""),
            ("WaveTemplate", "{}"),
            ("WaveTemplate0", """{"101": {"HpDelta": 1}}"""),
            ("CDifDelta", "{}"),
            ("DifDelta1", """{"0": {"NoIap": 1.25, "Iap": 1.5}, "5": {}, "2": {}}"""),
            ("Language", "{}"),
        ];
        package.Ship(documents);
        // The tables are static and outlive a test, while xUnit builds this class anew for each
        // one. Reloading here clears away what an earlier test has left or changed in them.
        foreach ((string table, _) in documents) Tables.Find(table)!.Reload();
    }

    public void Dispose() => package.Dispose();

    [Fact]
    public void The_name_picks_the_table()
    {
        // All three tables have a row 3, so only the MapConfigId tells which of them has answered.
        Assert.Equal([100, 101, 102], new[] { "ChapterTemplate", "Chapter1", "Chapter2" }.Select(name => ChapterTemplate.Get(name, 3)!.MapConfigId));
        Assert.Same(Chapter2.Get(3), ChapterTemplate.Get("Chapter2", 3));
        Assert.Equal([101], WaveTemplate.GetKeys("WaveTemplate0"));
        // Counting works on a table with another row type: DangerLv has two rows. Asking the same
        // table for its keys through WaveTemplate fails, as the next test shows.
        Assert.Equal(2, WaveTemplate.GetCount("DangerLv"));
        // No document is shipped for "dif8", so ExistClass asks only whether there is such a type.
        // ExistClassRow also looks for the row: "dif3" has 4 but not 5.
        Assert.True(CDiff.ExistClass("dif8") && CDiff.ExistClassRow("dif3", 4) && !CDiff.ExistClassRow("dif3", 5) && CDiff.ExistClassRow("DangerLv", 2));
        // The greatest key counts, not the last one: 0, 5, 2 gives 5. An empty table gives -1.
        Assert.Equal([5, -1], new[] { "DifDelta1", "CDiff" }.Select(CDifDelta.GetMaxRowId));
        Assert.Equal([1.5f, 1.25f], new[] { true, false }.Select(paid => CDifDelta.GetMultiplier("DifDelta1", 0, paid)));
        Assert.Empty(package.Log);
    }

    /// <summary>
    /// The calls run while the array is being built, so the log fills in the order of the cases.
    /// Where a failed call answers -1 or 1 instead of nothing, the case turns that answer into
    /// null, so that one assertion fits them all.
    /// </summary>
    [Fact]
    public void A_wrong_name_is_logged_and_gives_nothing()
    {
        (object? Answer, string Log)[] cases =
        [
            (ChapterTemplate.Get("Chapter9", 3), "找不到类型:ConfigData.Chapter9"),
            (WaveTemplate.GetKeys("Room_"), "找不到类型:ConfigData.Room_"),
            (ChapterTemplate.GetCount("EQuality"), "找不到类型:ConfigData.EQuality"),
            (CDiff.ExistClass("Dif3"), "找不到类型:ConfigData.Dif3"),
            (CDiff.ExistClassRow("Language", 3), "找不到静态方法:ConfigData.Language:Exist"),
            (WaveTemplate.Get("Language", 3), "找不到静态方法:ConfigData.Language:Get"),
            (WaveTemplate.GetKeys("DangerLv"), "WaveTemplate.GetKeys(ConfigData.DangerLv) error:["),
            (CDiff.Get("DangerLv", 1), "ChapterDifficultyTemplate.Get(ConfigData.DangerLv) error:["),
            (ChapterTemplate.Get("Chapter1", 4), "Chapter1 Exception - exl data not found - Id:4 - "),
            (CDifDelta.GetMaxRowId("Language") == -1 ? null : "found", "CDifDelta.GetMaxRowId(ConfigData.Language) error:["),
            (CDifDelta.GetMultiplier("dif1", 1, true) == 1 ? null : "found", "找不到字段:ConfigData.dif1:Iap"),
            (CDifDelta.GetMultiplier("DifDelta1", 9, true) == 1 ? null : "found", "DifDelta1 Exception - exl data not found - Id:9 - "),
        ];
        Assert.All(cases, one => Assert.True(one.Answer is null or 0 or false, one.Log));
        // Zip stops at the shorter side, so without this count a missing or surplus message would
        // go unnoticed.
        Assert.Equal(cases.Length, package.Log.Length);
        Assert.All(cases.Zip(package.Log), one => Assert.StartsWith(one.First.Log, one.Second));
    }

    [Fact]
    public void What_a_battle_adds_to_a_wave_is_not_copied_and_ends_with_a_reload()
    {
        WaveTemplate.Data wave = WaveTemplate.Get("WaveTemplate0", 101)!;
        wave.ExtraHpDelta = 0.5f;
        // Get hands out the stored row itself, so the next Get sees 1 + 0.5 = 1.5. The copy leaves
        // the extra behind and has 1.
        Assert.Equal((1.5f, 1), (WaveTemplate.Get("WaveTemplate0", 101)!.FixedHpDelta, WaveTemplate0.Copy(wave)!.FixedHpDelta));
        WaveTemplate0.Reload();
        Assert.Equal(1, WaveTemplate.Get("WaveTemplate0", 101)!.FixedHpDelta);
    }
}
