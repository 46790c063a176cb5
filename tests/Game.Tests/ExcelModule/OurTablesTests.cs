/*
 * Loads the shipped documents before each test and checks both the code that reads them and what
 * they say. Some tests cover the machinery, such as copies, lookups without garbage and references
 * between rows; others search all cards or texts for breaches of a rule and expect an empty list.
 * Where the shipped rows wouldn't show a case, a test builds a row or ships a document of its own.
 */
using System.Text.RegularExpressions;
using ConfigData;
using Engine.Tests;

namespace Game.Tests.ExcelModule;

/// <summary>The documents that we ship, as the game reads them.</summary>
public sealed class OurTablesTests : IDisposable
{
    readonly TablePackage package = new();

    public OurTablesTests() => package.ShipOurs();

    public void Dispose() => package.Dispose();

    [Fact]
    public void Every_document_loads_and_every_row_can_be_copied()
    {
        // Checked first, so that a document that fails to load is told by its message and not by a
        // later comparison.
        Assert.Empty(package.Log);
        foreach (ITable table in Tables.All)
        {
            Column[] arrays = [.. Column.Of(table.RowType).Where(column => column.Type.IsArray)];
            foreach (Row row in table.Rows)
            {
                Row twin = row.Clone();
                Assert.Equal(row.ToString(), twin.ToString());
                // The arrays are compared by reference. Empty ones may be shared, since nothing in
                // them can change.
                foreach (Column column in arrays)
                    Assert.False(column.Get(row) is Array { Length: > 0 } array && array == column.Get(twin), $"{table.Name} shares {column.Name} of {row}");
            }
        }
    }

    [Fact]
    public void Looking_up_a_row_allocates_nothing()
    {
        static void LookUp()
        {
            for (int i = 0; i < 1000; i++)
            {
                // Covers the kinds of key and access side by side: number, enum, text, pair,
                // count, and table by name. Each has its own way to allocate by accident, for
                // instance by boxing the key.
                if (Skill.Get(100) == null || !Quality.Exist(EQuality.Quality4) || Language.Get("mapName") == null || WeaponLevel.Get((100, 2)) == null
                    || Room.Count == 0 || ChapterTemplate.Get("Chapter1", 1) == null || !CDiff.ExistClassRow("dif1", 1) || Skill.GetMainKeyId(200) != 200)
                    Assert.Fail("A row is missing.");
                foreach (int key in Room.Keys) Room.Get(key);
            }
        }

        // The first run is a warm-up that takes the one-time costs, such as compiling the methods,
        // so only the lookups themselves are measured below.
        LookUp();
        Assert.Equal(0, Garbage.Of(LookUp));
    }

    [Fact]
    public void Rows_answer_for_what_they_refer_to()
    {
        Assert.Equal([20010, 20061], Character.Get(2006)!.Skills.Select(skill => skill!.KeyId));
        Assert.Equal((2000, 1.5f), (Character.Get(1001)!.Property.Hp, Character.Get(1001)!.Property.Crit));
        // Whoever changes what he gets leaves the table alone.
        CharacterProperty.Data slow = BuffTemplate.Get(11)!.CharProp;
        // The operator writes into its left side. The changed object has -0.7, and the table must
        // still answer -0.35.
        slow += slow;
        Assert.Equal((-0.7f, -0.35f, 0), (slow.SpeedDelta, BuffTemplate.Get(11)!.CharProp.SpeedDelta, BuffTemplate.Get(21)!.CharProp.SpeedDelta));
        Assert.Null(BuffTemplate.Get(11)!.SkillProps);
        // The calls differ when nothing is found: GetMainKeyId answers -1, while GetSkillId throws
        // for an unknown key.
        Assert.Equal((100, 100, -1), (Skill.GetSkillId(103), Bullet.GetBulletId(104), Summoner.GetMainKeyId(1)));
        Assert.Throws<KeyNotFoundException>(() => Skill.GetSkillId(1));
        Assert.Equal(1001, CharacterProperty.GetCharId(10121));
        Assert.Equal(Global.Get(0)!.ToString(), Global.Info!.ToString());
        Assert.Empty(package.Log);

        // Id 1 has no row, so it is logged and skipped, and the other two have to add up to 1.6.
        Assert.Equal(0.5f, new BuffTemplate.Data { CharPropertyId = [1, 90041, 10122] }.CharProp.SpeedDelta - 1.1f, 0.0001f);
        Assert.Equal(["CharacterProperty Exception - exl data not found - Id:1 - no such row"], package.Log);
    }

    [Fact]
    public void Waiting_time_costs_what_the_first_step_that_covers_it_says()
    {
        package.Ship(("SecondMoneyValue", """
            {"1": {"Second": 60, "GemValue": 5}, "2": {"Second": 3600, "GemValue": 50}, "3": {"Second": 86400, "GemValue": 300}}
            """));
        SecondMoneyValue.Reload();
        // The limit itself still belongs to its step: 60 costs 5, but 61 already 50. No time at
        // all costs the first step, and whatever exceeds the last step costs as much as that one.
        Assert.Equal([5, 5, 50, 50, 300, 300], new[] { 0, 60, 61, 3600, 3601, 200000 }.Select(SecondMoneyValue.GemValue));
    }

    [Fact]
    public void A_pets_cards_come_with_its_quality()
    {
        Pet.Data pet = new()
        {
            ChooseIds = [101, 999999, 103],
            OwnerChooseIds = [102],
            ChooseOpenQualitys = [EQuality.Quality1, EQuality.Quality2, EQuality.Quality3],
        };
        // Cards and qualities are paired by position. 999999 is dropped, yet 103 keeps Quality3
        // and doesn't move up to Quality2.
        Assert.Equal([(EQuality.Quality1, 101), (EQuality.Quality3, 103)], pet.GetPropertyUnlocks().Select(unlock => (unlock.unlockQuality, unlock.chooseId)));
        Assert.Equal([(EQuality.Quality1, 102)], pet.GetPropertyOwnerUnlocks().Select(unlock => (unlock.unlockQuality, unlock.chooseId)));
    }

    /// <summary>Cards are narrow: behind an ordinary space a line would begin with "s longer".</summary>
    [Fact]
    public void On_cards_seconds_stay_beside_their_number()
    {
        // Matches an ordinary space between a digit or a closing placeholder and the unit, as in
        // "{0} s". The word boundary lets "5 shots" pass, and a no-break space isn't matched. All
        // text fields of the row are searched, so each language is covered.
        string[] torn = [.. Language.Keys.Where(static key => key.StartsWith("BattleLearn_"))
            .SelectMany(static key => typeof(Language.Data).GetFields().Select(field => field.GetValue(Language.Get(key))).OfType<string>())
            .Where(static text => Regex.IsMatch(text, @"[}0-9] (s|dtk|с)\b"))];
        Assert.Empty(torn);
    }

    [Fact]
    public void Cards_of_a_weapon_that_say_the_same_show_the_same()
    {
        // Cards belong together when group, text and arguments agree, and missing arguments count
        // as none. A group with more than one icon is reported by its key.
        string[] odd = [.. BattleLearn.Keys.Select(static id => BattleLearn.Get(id)!).Where(static card => card.LearnType != EBattleLearnType.Passive)
            .GroupBy(static card => $"{card.GroupType} {card.Desc} {string.Join(' ', card.DescArgs ?? [])}")
            .Where(static cards => cards.DistinctBy(static card => card.Icon).Count() > 1).Select(static cards => cards.Key)];
        Assert.Empty(odd);
    }

    [Fact]
    public void Members_of_enums_come_as_they_are_declared()
    {
        // None stands before All here, but ALL before NONE in the next list, so callers can't rely
        // on one common order.
        Assert.Equal([EEquipPart.None, EEquipPart.All, EEquipPart.Helmet], EnumData.EEquipParts[..3]);
        Assert.Equal([EWeaponType.ALL, EWeaponType.NONE, EWeaponType.MACHINE_GUN], EnumData.EWeaponTypes[..3]);
    }
}
