/*
 * Adds filled rows with the operators of their own types and compares column by column. Cases
 * lists the row types and the columns that depart from the general rule, and Sum holds that rule,
 * chosen by the type of the column. Fill and Value make rows whose content follows from one
 * number, and Equal compares values by their text. Two more tests cover the lower limit of an
 * interval and the multiplication of a stack.
 */
using System.Reflection;
using ConfigData;

namespace Game.Tests.ExcelModule;

/// <summary>What adding two rows does to every single column: one without a rule of its own follows its type.</summary>
public sealed class OperatorTests
{
    /// <summary>
    /// A column in neither list is expected to follow Sum, so a new column with a rule of its own
    /// has to be entered here.
    /// </summary>
    public static TheoryData<Row, string, string> Cases => new()
    {
        // the row; columns that stay; columns that take over a value above 0
        { new Skill.Data(), "KeyId SkillId Main", "Series TypeSkillId BulletKeyId SummonerKeyId" },
        { new Bullet.Data(), "KeyId BulletId Main RotateSpeed2", "" },
        { new Bomb.Data(), "KeyId BombId Main Logic", "" },
        { new Summoner.Data(), "KeyId SummonerId Main SummonSound", "" },
        { new Trap.Data(), "KeyId TrapId Main", "Layer" },
        { new BuffTemplate.Data(), "Id Name BId MaxStack DescArgs", "" },
        { new CharacterProperty.Data(), "Id Main", "CharId" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Adding_follows_each_columns_rule(Row kind, string stay, string take)
    {
        // The addition changes its left row, so the values from before are kept in rows filled
        // separately with the same numbers.
        Row a = Fill(kind.GetType(), 1), b = Fill(kind.GetType(), 10), empty = (Row)Activator.CreateInstance(kind.GetType())!;
        Row before = Fill(kind.GetType(), 1), added = Fill(kind.GetType(), 10);
        // The operator writes into the left row and returns it. The right row has to stay as it
        // was, which the loop checks for each column.
        Assert.Same(a, Add(a, b));
        foreach (Column column in Column.Of(kind.GetType()))
        {
            object? old = column.Get(before), extra = column.Get(added);
            // The two lists go before the type: a column that stays keeps the left value, one that
            // takes over gets the right value, and the rest are summed.
            object? expected = stay.Split(' ').Contains(column.Name) ? old : take.Split(' ').Contains(column.Name) ? extra : Sum(column, old, extra);
            Assert.True(Equal(expected, column.Get(a)), $"{column.Name}: {Text(column.Get(a))} instead of {Text(expected)}");
            Assert.True(Equal(extra, column.Get(b)), $"{column.Name} of the second row has changed");
        }
        // An empty right row must change nothing, so texts and enums take over only what is set.
        // The loop is done with this row, so it may be changed now.
        Add(before, empty);
        Assert.Equal(Fill(kind.GetType(), 1).ToString(), before.ToString());
    }

    [Fact]
    public void A_shorter_interval_never_ends_below_zero()
    {
        // 0.5 - 0.8 would be -0.3, which is raised to 0.
        Assert.Equal(0, (new Skill.Data { RoundInterval = 0.5f } + new Skill.Data { RoundInterval = -0.8f }).RoundInterval);
    }

    [Fact]
    public void A_stack_multiplies_only_what_piles_up()
    {
        // Each number is 2 and the stack is 3 high, so a column that piles up has 6. The others
        // must fall back to the value of a new row, not to that of the block.
        CharacterProperty.Data block = (CharacterProperty.Data)Fill(typeof(CharacterProperty.Data), 2), stack = block * 3;
        string[] piling =
        [
            "Hp", "Atk", "AtkDelta", "Speed", "SpeedDelta", "AtkPlusDelta", "Miss",
            "Interception", "RepelDelta", "RepelMaxNum", "SlowDelta", "SlowCdDelta", "ReboundDelta", "CritKillDelta",
        ];
        CharacterProperty.Data none = new();
        foreach (Column column in Column.Of(typeof(CharacterProperty.Data)))
        {
            object? expected = !piling.Contains(column.Name) ? column.Get(none) : column.Type == typeof(int) ? 6 : 6f;
            Assert.True(Equal(expected, column.Get(stack)), $"{column.Name}: {Text(column.Get(stack))}");
        }
        // Whole numbers are multiplied as floats, which can't hold 16777217 (2^24 + 1), so even a
        // factor of 1 gives 16777216.
        Assert.Equal(16777216, (new CharacterProperty.Data { Hp = 16777217 } * 1).Hp);
    }

    /// <summary>A row with that number in every column, in the form that its type allows.</summary>
    static Row Fill(Type type, int number)
    {
        Row row = (Row)Activator.CreateInstance(type)!;
        foreach (FieldInfo field in type.GetFields()) field.SetValue(row, Value(field.FieldType, number));
        return row;
    }

    /// <summary>
    /// A bool is false for 1 and true for 10, so the two rows differ. An enum gets a member from 1
    /// to 3 and thus never its zero value. An array gets two elements that count up: 10 gives 10
    /// and 11.
    /// </summary>
    static object Value(Type type, int number)
    {
        if (type == typeof(string)) return $"text {number}";
        if (type == typeof(bool)) return number > 5;
        if (type.IsEnum) return Enum.ToObject(type, number % 3 + 1);
        if (!type.IsArray) return Convert.ChangeType(number, type);
        Array array = Array.CreateInstance(type.GetElementType()!, 2);
        for (int i = 0; i < 2; i++) array.SetValue(Value(type.GetElementType()!, number + i), i);
        return array;
    }

    /// <summary>
    /// The order of the arms matters: int arrays are joined end to end by the general array arm,
    /// except AtkSeries, which is caught before it and added position by position like float
    /// arrays.
    /// </summary>
    static object? Sum(Column column, object? a, object? b) => (a, b) switch
    {
        (int x, int y) => x + y,
        (float x, float y) => x + y,
        (bool x, bool y) => x | y,
        (string or Enum, _) => b,
        (float[] x, float[] y) => x.Zip(y, (one, other) => one + other).ToArray(),
        (int[] x, int[] y) when column.Name == "AtkSeries" => x.Zip(y, (one, other) => one + other).ToArray(),
        (Array x, Array y) => x.Cast<object>().Concat(y.Cast<object>()).ToArray(),
        _ => throw new InvalidOperationException(column.Name),
    };

    /// <summary>
    /// The type is known only at run time, hence the lookup by name. GetMethod doesn't find static
    /// methods inherited from a base class, so each row type has to declare the operator itself.
    /// </summary>
    static Row Add(Row a, Row b) => (Row)a.GetType().GetMethod("op_Addition")!.Invoke(null, [a, b])!;

    /// <summary>
    /// Arrays are compared by content in this way, and null counts as equal to an empty text.
    /// </summary>
    static bool Equal(object? a, object? b) => Text(a) == Text(b);

    static string Text(object? value) => value is Array array ? string.Join(",", array.Cast<object?>()) : value?.ToString() ?? "";
}
