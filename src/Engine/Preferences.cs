using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values that outlive the process, in one file. A change is on disk at the end of its frame, and the file is always
/// whole: it is written beside the old one and then takes its place.
/// </summary>
public static class Preferences
{
    static readonly SortedDictionary<string, string> Values = new(StringComparer.Ordinal);
    static string? file;
    static bool isChanged;

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int missing = 0) =>
        Values.TryGetValue(key, out string? text) && int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : missing;

    public static string GetText(string key, string missing = "") => Values.GetValueOrDefault(key, missing);

    public static void SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetText(string key, string value)
    {
        if (Values.TryGetValue(key, out string? old) && old == value) return;
        Values[key] = value;
        isChanged = true;
    }

    public static void Delete(string key) => isChanged |= Values.Remove(key);

    public static void DeleteAll()
    {
        isChanged |= Values.Count > 0;
        Values.Clear();
    }

    public static void Save()
    {
        if (!isChanged || file == null) return;
        isChanged = false;
        try
        {
            string fresh = file + ".tmp";
            File.WriteAllText(fresh, JsonSerializer.Serialize(Values));
            File.Move(fresh, file, true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences could not be written: {exception.Message}");
        }
    }

    internal static void Open(string folder)
    {
        Directory.CreateDirectory(folder);
        file = Path.Combine(folder, "preferences.json");
        Values.Clear();
        isChanged = false;
        if (!File.Exists(file)) return;
        try
        {
            foreach ((string key, string value) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? []) Values[key] = value;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"The preferences could not be read and start empty: {exception.Message}");
        }
    }
}
