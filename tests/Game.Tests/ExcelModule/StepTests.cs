/*
 * Checks the shipped upgrade tables for two things: the text of a stone, star or room names the
 * numbers it gives, and each step of a ladder gives more than the one before. Points and Shares
 * name the columns that count as gifts, and Given reads them in the form the texts use. A new gift
 * column has to be entered in one of the two lists, or it isn't checked.
 */
using System.Globalization;
using ConfigData;

namespace Game.Tests.ExcelModule;

/// <summary>What the player buys his hero step by step, in the tables that we ship.</summary>
public sealed class StepTests : IDisposable
{
    /// <summary>What stones, stars and rooms give.</summary>
    static readonly string[] Points = ["Hp", "Atk"], Shares = ["Speed", "CritRatio", "Crit", "BombAtk", "TrapAtk", "SeriesDmgDelta", "WeaponDmgDelta", "SurvivorAtkDelta"];

    readonly TablePackage package = new();

    public StepTests() => package.ShipOurs();

    public void Dispose() => package.Dispose();

    /// <summary>
    /// Collected by row type from all tables, so a further table whose rows derive from Stone.Data
    /// is included by itself.
    /// </summary>
    static Stone.Data[] Stones => [.. Tables.All.Where(static table => table.RowType.IsAssignableTo(typeof(Stone.Data))).SelectMany(static table => table.Rows).Cast<Stone.Data>()];
    static SkinStar.Data[] Stars => [.. SkinStar.Keys.Select(static key => SkinStar.Get(key)!)];
    static ShelterUnlock.Data[] Rooms => [.. ShelterUnlock.Keys.Select(static key => ShelterUnlock.Get(key)!)];

    [Fact]
    public void The_text_of_a_step_names_what_it_gives()
    {
        foreach (Row row in (Row[])[.. Stones, .. Stars, .. Rooms])
        {
            // Signs and percent marks are cut off, so "+5%" is compared as "5". A share of 0.05
            // arrives from Given as 5 and matches it.
            string[] numbers = [.. Column.Find(row.GetType(), "DescArgs")!.Values(row).Select(static text => $"{text}".Trim('+', '%'))];
            // Rounding to two decimals hides float errors from the multiplication by 100, and the
            // invariant culture keeps the decimal point on each machine.
            Assert.All(Given(row), gift => Assert.True(numbers.Contains(gift.ToString("0.##", CultureInfo.InvariantCulture)), $"{gift} isn't said in {row}"));
        }
    }

    [Fact]
    public void Each_step_gives_more_than_the_one_before()
    {
        // Rows with the same ladder value are compared only with each other; a constant puts the
        // whole table on one ladder.
        Rises(PartLevel.Keys.Select(static id => PartLevel.Get(id)!), static row => row.Part, static row => row.Lv, static row => row.Atk);
        Rises(EquipUpgrade.Keys.Select(static id => EquipUpgrade.Get(id)!), static _ => 0, static row => row.Level, static row => row.Atk);
        Rises(EquipStage.Keys.Select(static id => EquipStage.Get(id)!), static _ => 0, static row => row.Id, static row => row.Atk);
        // Quality and level become one number, so quality 2 at level 3 is step 23. This keeps the
        // order as long as levels stay below 10.
        Rises(QualityUpgrade.Keys.Select(static id => QualityUpgrade.Get(id)!), static _ => 0, static row => 10 * row.Quality + row.Level, static row => row.Atk);
        Rises(WeaponLevel.Keys.Select(static id => WeaponLevel.Get(id)!), static row => row.WeaponId, static row => row.Level, static row => row.AtkDelta);
        Rises(Stones, static row => (row.Part, row.Type), static row => (int)row.Quality, static row => Given(row).Sum());
        Rises(Stars, static row => row.Id, static row => row.Star, static row => Given(row).Sum());
        Rises(Rooms.Where(static row => row.Id is 1 or 4), static row => row.Id, static row => row.Lv, static row => Given(row).Sum());

        static void Rises<T>(IEnumerable<T> rows, Func<T, object> ladder, Func<T, int> step, Func<T, float> gift) => Assert.All(rows.GroupBy(ladder), steps =>
        {
            // The rows needn't stand in order in the document. Pairing the sorted list with itself
            // moved by one gives neighbours: steps 1, 2, 3 become (1, 2) and (2, 3). A ladder with
            // a single step has no pair and passes.
            T[] inTurn = [.. steps.OrderBy(step)];
            Assert.All(inTurn.Zip(inTurn[1..]), pair => Assert.True(gift(pair.Second) > gift(pair.First), $"no more than before: {pair.Second}"));
        });
    }

    /// <summary>Shares in percent, as they are read.</summary>
    static IEnumerable<float> Given(Row row) => Values(row, Points).Concat(Values(row, Shares).Select(static share => 100 * share)).Where(static value => value > 0);

    /// <summary>
    /// The row types don't all have each column, and OfType drops the nulls for those not found.
    /// Convert.ToSingle accepts int and float columns alike.
    /// </summary>
    static IEnumerable<float> Values(Row row, string[] columns) =>
        columns.Select(name => Column.Find(row.GetType(), name)).OfType<Column>().SelectMany(column => column.Values(row)).Select(Convert.ToSingle);
}
