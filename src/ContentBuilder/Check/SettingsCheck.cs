using System.Text.Json;
using GamePlay;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.ZIF.ContextSDK;
using Quelto_ContextSDK;

namespace ContentBuilder.Check;

/// <summary>The settings that the start reads: what it can't use it leaves out, and goes on with the values of the class.</summary>
sealed class SettingsCheck
{
    /// <summary>Holds an object for each of several classes; every other document is one.</summary>
    const string ForPlayers = "PublisherSettings";

    static readonly Dictionary<string, Type> Records = new[] { typeof(SettingsLoader), typeof(NorvekSettingsAsset), typeof(ABConfig) }
        .SelectMany(static known => known.Assembly.GetTypes()).Where(static type => !type.IsAbstract && IsRecord(type)).ToDictionary(SettingsLoader.GetAssetName);

    /// <summary>The game asks the publisher for these; the ad network asks him for its own, which have an older name, too.</summary>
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
            foreach ((string item, JsonElement value) in items) Read(Items, item, value.GetRawText(), text.AsSpan(0, text.IndexOf($"\"{item}\"", StringComparison.Ordinal)).Count('\n'));
    }

    void Read(Dictionary<string, Type> classes, string one, string json, int linesAbove)
    {
        if (classes.TryGetValue(one, out Type? type)) Read(type, json, linesAbove);
        else Report(linesAbove, $"there is no class with settings for {one}");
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

    void Report(int linesAbove, string message) => content.Problems.Add(new($"Assets/Resources/{name}.json", linesAbove + 1, message));

    static bool IsRecord(Type? type) => type != null && (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(SettingsAsset<>) || IsRecord(type.BaseType));
}
