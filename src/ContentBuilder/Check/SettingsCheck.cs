using System.Reflection;
using System.Text.Json;
using GamePlay;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.ZIF.ContextSDK;
using Quelto_ContextSDK;

namespace ContentBuilder.Check;

/// <summary>
/// The settings that the start reads: what it can't use it leaves out, and goes on with the values of the class. Those for players hold for everybody at once,
/// so their values have to make sense, too: a field says what it names, and no number is below 0.
/// </summary>
sealed class SettingsCheck
{
    /// <summary>The name of the document that holds an object for each of several classes; every other one is one.</summary>
    const string ForPlayers = "PublisherSettings";

    static readonly Dictionary<string, Type> Records = new[] { typeof(SettingsLoader), typeof(NorvekSettingsAsset), typeof(ABConfig) }
        .SelectMany(static known => known.Assembly.GetTypes()).Where(static type => !type.IsAbstract && IsRecord(type))
        .ToDictionary(SettingsLoader.GetAssetName);

    /// <summary>The settings that the game asks the publisher for. The ad network asks for its own, which have an older name, too.</summary>
    static readonly Dictionary<string, Type> Items = typeof(ABConfig).GetFields().Select(static item => item.FieldType)
        .Concat([typeof(ZifContextSDKConfiguration), typeof(ContextSDKConfiguration)]).ToDictionary(static item => item.Name);

    readonly Content content;
    readonly string name, text;

    SettingsCheck(Content content, string file)
    {
        this.content = content;
        name = Path.GetFileNameWithoutExtension(file);
        text = File.ReadAllText(file);
    }

    public static void Run(Content content)
    {
        string folder = Path.Combine(content.Folder, "Resources");
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal)) new SettingsCheck(content, file).Run();
    }

    void Run()
    {
        if (name != ForPlayers) Read(Records, name, text, 0);
        else if (Read(typeof(Dictionary<string, JsonElement>), text, 0) is Dictionary<string, JsonElement> items)
            foreach ((string item, JsonElement value) in items) ReadItem(item, value.GetRawText(), LinesAbove(item, text));
    }

    void ReadItem(string item, string json, int linesAbove)
    {
        if (Read(Items, item, json, linesAbove) is not { } settings) return;
        foreach (FieldInfo field in settings.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (FindMistake(field, field.GetValue(settings)) is { } mistake) Report(linesAbove + LinesAbove(field.Name, json), $"{field.Name}: {mistake}");
    }

    string? FindMistake(FieldInfo field, object? value)
    {
        if (field.GetCustomAttribute<TableNameAttribute>() is { } kind) return FindTableMistake(value as string, kind.Row);
        if (field.GetCustomAttribute<KeyAttribute>() is { } key && content.Find(key.Row, value!) == null)
            return $"there is no {key.Row.DeclaringType!.Name} {value}";
        return value is int or float && Convert.ToSingle(value) < 0 ? $"{value} is below 0" : null;
    }

    string? FindTableMistake(string? table, Type row)
    {
        if (Tables.All.FirstOrDefault(known => known.Name == table) is not { } found) return $"there is no table {table}";
        if (Column.Of(row).Any(column => Column.Find(found.RowType, column.Name) == null)) return $"{table} is no table like {row.DeclaringType!.Name}";
        return content.Table(found.Name).Count == 0 ? $"{table} is empty" : null;
    }

    object? Read(Dictionary<string, Type> classes, string one, string json, int linesAbove)
    {
        if (classes.TryGetValue(one, out Type? type)) return Read(type, json, linesAbove);
        Report(linesAbove, $"there is no class with settings for {one}");
        return null;
    }

    object? Read(Type type, string json, int linesAbove)
    {
        try { return SettingsLoader.Parse(type, json); }
        catch (JsonException mistake)
        {
            Report(linesAbove + (int)(mistake.LineNumber ?? 0), mistake.Message);
            return null;
        }
    }

    /// <summary>How far down a name stands; 0 when the document leaves it out.</summary>
    static int LinesAbove(string name, string json) => json.AsSpan(0, Math.Max(json.IndexOf($"\"{name}\"", StringComparison.Ordinal), 0)).Count('\n');

    void Report(int linesAbove, string message) => content.Problems.Add(new($"Assets/Resources/{name}.json", linesAbove + 1, message));

    static bool IsRecord(Type? type) => type != null && (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(SettingsAsset<>) || IsRecord(type.BaseType));
}
