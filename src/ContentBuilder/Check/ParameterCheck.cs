using System.Text.Json;
using System.Text.RegularExpressions;
using ConfigData;
using GamePlay.Battle;

namespace ContentBuilder.Check;

/// <summary>The flat JSON with which rows tune their classes: readable, with names that the class knows and ids that exist.</summary>
static partial class ParameterCheck
{
    /// <summary>The tables whose rows parameters name, by the last word before their "Id": bombSkillId is a skill.</summary>
    static readonly Dictionary<string, Type> Targets = new(StringComparer.OrdinalIgnoreCase)
    {
        ["buff"] = typeof(BuffTemplate.Data), ["skill"] = typeof(Skill.Data), ["bomb"] = typeof(Bomb.Data), ["bullet"] = typeof(Bullet.Data), ["trap"] = typeof(Trap.Data),
        ["summon"] = typeof(Summoner.Data), ["char"] = typeof(Character.Data), ["learn"] = typeof(BattleLearn.Data), ["vehicle"] = typeof(Vehicle.Data),
    };

    public static void Run(Content content)
    {
        foreach (ITable table in Tables.All)
            foreach (Column column in Column.Of(table.RowType).Where(column => column.Uses<ParametersAttribute>().Any()))
                foreach (Row row in content.Table(table.Name).Values)
                    foreach (string text in column.Values(row).OfType<string>().Where(text => text != "")) Check(content, row, column.Name, text);
    }

    static void Check(Content content, Row row, string column, string text)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(text);
            CheckFields(content, row, column, document.RootElement, Record(content, row));
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException) { content.Report(row, $"{column} is no flat JSON: {text}"); }
    }

    /// <param name="content">All tables.</param>
    /// <param name="row">The row that has the text.</param>
    /// <param name="column">Its column.</param>
    /// <param name="fields">The text, or one of the records in a list of it.</param>
    /// <param name="record">What it fills.</param>
    static void CheckFields(Content content, Row row, string column, JsonElement fields, Type? record)
    {
        foreach (JsonProperty pair in fields.EnumerateObject())
        {
            JsonElement[] values = pair.Value.ValueKind == JsonValueKind.Array ? [.. pair.Value.EnumerateArray()] : [pair.Value];
            Type? type = record?.GetField(pair.Name)?.FieldType, target = Target(pair.Name);
            content.Unless(row, record == null || type != null, $"{column}: {record?.DeclaringType?.Name ?? record?.Name} knows no {pair.Name}");
            foreach (JsonElement value in values)
            {
                if (value.ValueKind == JsonValueKind.Object && type?.GetElementType() is { IsPrimitive: false } item)
                    CheckFields(content, row, column, value, item);
                else content.Unless(row, value.ValueKind is JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False, $"{column}: {pair.Name} can't be {value}");
                if (target != null)
                    content.Unless(row, value.ValueKind != JsonValueKind.Number || content.Find(target, value.GetInt32()) != null,
                        $"{column}: there is no {target.DeclaringType!.Name} {value}");
            }
        }
    }

    /// <summary>The record that the row's class fills; null until the class exists.</summary>
    static Type? Record(Content content, Row row)
    {
        Row named = row is VariantRow variant ? content.Find(row.GetType(), variant.GroupId) ?? row : row;
        string? name = Column.Of(row.GetType()).First(column => column.Uses<ClassNameAttribute>().Any()).Get(named) as string;
        for (Type? type = typeof(Logic).Assembly.GetTypes().FirstOrDefault(type => type.Name == name); type != null; type = type.BaseType)
        {
            if ((type.GetNestedType("ParamData") ?? type.GetNestedType("Data")) is { } record) return record;
            if (type.GenericTypeArguments is [var shared]) return shared;
        }
        return null;
    }

    /// <summary>The class of the rows that the parameter names; null when it is no id.</summary>
    public static Type? Target(string name) => Targets.GetValueOrDefault(Ids().Match(name).Groups[1].Value);

    [GeneratedRegex("([A-Za-z][a-z]+)(?:Key)?Ids?$")]
    private static partial Regex Ids();
}
