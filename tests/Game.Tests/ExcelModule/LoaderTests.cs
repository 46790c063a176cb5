/*
 * Covers how a table reads its JSON document and how it answers afterwards, using the small probe
 * tables. A test ships documents through TablePackage, reloads the tables and then looks at keys,
 * rows, the log and HasLoadFailure. The tables are static and keep their rows between tests, so a
 * reload has to come before reading; EarlyProbe is the exception, as its test is about the first
 * touch. The array helpers of ExcelManager are tested directly.
 */
using System.Text.Json;

namespace Game.Tests.ExcelModule;

public sealed class LoaderTests : IDisposable
{
    readonly TablePackage package = new();

    public void Dispose() => package.Dispose();

    [Fact]
    public void A_row_takes_what_the_document_gives_and_keeps_the_rest_empty()
    {
        package.Ship(("Probe", """
            {
              "2": {"Id": 2, "Name": "two", "Speed": 1.5, "Open": true, "Quality": "Quality4", "Range": {"x": 3, "y": 9}, "Many": [5, 6],
                    "Grades": [1, "Quality7"], "Places": [{"x": 1, "z": -0.5}], "Words": ["a", "b"], "Unknown": {"deep": [1]}, "name": "not the same column"},
              "1": {"Quality": 7}
            }
            """));
        Probe.Reload();

        // Keys keep the order of the document and aren't sorted.
        Assert.Equal([2, 1], Probe.Keys);
        Assert.Equal(
            "号:[2] 名:[two] 快:[1.5] 开:[True] :[Quality4] :[Int2 (3, 9)] 多:[5,6] :[Quality1,Quality7] :[Float3 (1, 0, -0.5)] :[a,b] ",
            Probe.Get(2)!.ToString());
        // The key isn't written into the row: under key 1 the Id stays 0 because the document
        // gives none. The Quality of this row came as the number 7, that of the other as a name.
        Assert.Equal("号:[0] 名:[] 快:[0] 开:[False] :[Quality7] :[Int2 (0, 0)] 多:[] :[] :[] :[] ", Probe.Get(1)!.ToString());
        Assert.Empty(package.Log);
        Assert.False(ExcelManager.Instance.HasLoadFailure);
    }

    [Theory]
    [InlineData("")]
    [InlineData(null)]
    public void A_missing_or_empty_document_empties_the_table_and_is_reported(string? text)
    {
        package.Ship(("Probe", """{"1": {}}"""));
        // Fills the table first, so that the count of 0 below proves that the old row was removed.
        Probe.Reload();
        package.Ship(text == null ? [] : [("Probe", text)]);
        // Shipping replaces the former set of documents, so with null there is no document for
        // Probe, and with "" there is an empty one. Both must end alike, without an exception.
        Probe.Reload();

        Assert.Equal(0, Probe.Count);
        Assert.True(ExcelManager.Instance.HasLoadFailure);
        Assert.Equal(["[ExcelManager] LoadJson ExcelProbeData 资源缺失或内容为空"], package.Log);
    }

    [Theory]
    [InlineData("""{"1": {}, "2": {"Id": "two"}, "3": {}}""", 1)]
    [InlineData("""{"1": {}, "2": {}, "1": {}}""", 2)]
    [InlineData("""{"1": {}, "two": {}}""", 1)]
    [InlineData("""{"1": {}, """, 0)]
    [InlineData("null", 0)]
    public void A_broken_document_throws_and_keeps_the_rows_before_the_fault(string text, int rows)
    {
        package.Ship(("Probe", text));
        // Rows enter the table as they are read. In the first case row 1 is in when the Id "two"
        // fails, and in the second two rows are in when key 1 comes again. The document that
        // breaks off leaves none, although its first row is complete.
        Assert.ThrowsAny<Exception>(Probe.Reload);
        Assert.Equal(rows, Probe.Count);

        package.Ship(("Probe", """{"7": {}}"""));
        // A failed load must not spoil the next one: key 7 alone shows that the leftover rows are
        // gone too.
        Probe.Reload();
        Assert.Equal([7], Probe.Keys);
    }

    [Fact]
    public void Keys_come_as_numbers_names_texts_and_pairs()
    {
        package.Ship(
            ("PairProbe", """{"3#@#2": {}, "4#@#1#@#9": {}}"""),
            ("EnumProbe", """{"Pet": {}, "47": {}}"""),
            ("TextProbe", """{"a b": {}}"""));
        PairProbe.Reload();
        EnumProbe.Reload();
        TextProbe.Reload();

        // Each part of a pair is read as a number, and parts after the second are ignored, so
        // "4#@#1#@#9" becomes (Quality4, 1). An enum key may be a name or a number.
        Assert.Equal([(EQuality.Quality3, 2), (EQuality.Quality4, 1)], PairProbe.Keys);
        Assert.Equal([EFunction.Pet, EFunction.LevelPassPower], EnumProbe.Keys);
        Assert.True(TextProbe.Exist("a b"));
        Assert.False(TextProbe.Exist("A b"));
        // A missing second part, a second part that is no number, and an empty key.
        foreach (string key in new[] { "3", "3#@#x", "" })
        {
            package.Ship(("PairProbe", JsonSerializer.Serialize(new Dictionary<string, object> { [key] = new() })));
            Assert.Throws<FormatException>(PairProbe.Reload);
        }
    }

    [Fact]
    public void Only_Get_complains_about_a_missing_row()
    {
        package.Ship(("Probe", "{}"), ("PairProbe", "{}"), ("EnumProbe", "{}"), ("TextProbe", "{}"));
        Probe.Reload();
        PairProbe.Reload();
        EnumProbe.Reload();
        TextProbe.Reload();

        // Asking whether a row exists stays silent, even for a null key, and so does copying a
        // null row. Get logs a miss, and so does Copy when it is given a key.
        Assert.False(Probe.Exist(5) || TextProbe.Exist(null));
        Assert.Null(Probe.Copy((Probe.Data?)null));
        Assert.Empty(package.Log);

        Assert.Null(Probe.Get(5));
        Assert.Null(Probe.Copy(6));
        Assert.Null(PairProbe.Get((EQuality.Quality3, 2)));
        Assert.Null(EnumProbe.Get(EFunction.Pet));
        Assert.Null(TextProbe.Get(null));
        // The replacements below cut each message down to table and key. The null key leaves
        // nothing behind the blank after "TextProbe".
        string[] expected = ["Probe 5", "Probe 6", "PairProbe (Quality3, 2)", "EnumProbe Pet", "TextProbe "];
        Assert.Equal(expected, package.Log.Select(line => line.Replace(" Exception - exl data not found - Id:", " ").Replace(" - no such row", "")));
    }

    [Fact]
    public void A_table_used_before_the_package_is_ready_fills_with_the_next_reload()
    {
        // No document has been shipped yet, so the first touch logs a message and leaves the table
        // empty. The Exist after it adds no second message, so a table tries to load by itself
        // only once.
        Assert.Equal(0, EarlyProbe.Count);
        Assert.False(EarlyProbe.Exist(1));
        Assert.False(ExcelManager.Instance.ReloadAll());
        Assert.True(ExcelManager.Instance.HasLoadFailure);
        Assert.Equal(["[ExcelManager] LoadJson ExcelEarlyProbeData 时资源包未就绪，返回空配置", "[ExcelManager] ReloadAll 时资源包未就绪，跳过本次重载"], package.Log);

        package.Ship(("EarlyProbe", """{"9": {}, "1": {}, "5": {}}"""));
        Assert.True(ExcelManager.Instance.ReloadAll());
        Assert.Equal([9, 1, 5], EarlyProbe.Keys);
    }

    [Fact]
    public void A_copy_shares_nothing_that_can_change()
    {
        package.Ship(("Probe", """{"1": {"Many": [1, 2], "Name": "one"}}"""));
        Probe.Reload();
        Probe.Data row = Probe.Get(1)!, copy = Probe.Copy(1)!;
        // An array that was copied only by reference would show this 9 in the row of the table as
        // well.
        copy.Many[0] = 9;
        copy.Name = "other";
        Assert.Equal([1, 2], row.Many);
        Assert.Equal("one", row.Name);
    }

    [Fact]
    public void Arrays_add_up_position_by_position_or_one_after_the_other()
    {
        int[] five = [5], ten = [10, 20];
        // 1 + 10 and 2 + 20, while the 3 has no partner and stays. The next line has the longer
        // array on the other side.
        Assert.Equal([11, 22, 3], ExcelManager.ArrayMerge([1, 2, 3], ten));
        Assert.Equal([10.5f, 20], ExcelManager.ArrayMerge([0.5f], [10f, 20]));
        // When one side is empty, ArrayMerge returns the other array itself, so whoever changes
        // the result changes the source. Concat builds a new array even when there is nothing to
        // join.
        Assert.Same(five, ExcelManager.ArrayMerge([], five));
        Assert.Same(five, ExcelManager.ArrayMerge(five, []));
        Assert.Equal([5, 10, 20], ExcelManager.Concat(five, ten));
        int[] joined = ExcelManager.Concat(null, five);
        Assert.Equal(five, joined);
        Assert.NotSame(five, joined);
    }
}
