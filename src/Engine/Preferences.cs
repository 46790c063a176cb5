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
    static bool isChanged, hasFailed;

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int missing = 0) =>
        Values.TryGetValue(key, out string? text) && int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : missing;

    public static string GetText(string key, string missing = "") => Values.GetValueOrDefault(key, missing);

    public static void SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetText(string key, string value)
    {
        if (Values.TryGetValue(key, out string? old) && old == value) return;
        Values[key] = value;
        Changed();
    }

    public static void Delete(string key)
    {
        if (Values.Remove(key)) Changed();
    }

    public static void DeleteAll()
    {
        if (Values.Count > 0) Changed();
        Values.Clear();
    }

    public static void Save()
    {
        if (!isChanged || file == null) return;
        try
        {
            WholeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(Values));
            isChanged = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            hasFailed = true;
            Log.Error($"The preferences could not be written: {exception.Message}");
        }
    }

    /// <summary>After a failure the next change tries again, or whoever asks for it: not every frame.</summary>
    internal static void SaveAfterFrame()
    {
        if (!hasFailed) Save();
    }

    internal static void Open(string folder)
    {
        file = Path.Combine(folder, "preferences.json");
        Values.Clear();
        isChanged = hasFailed = false;
        if (!File.Exists(file)) return;
        try
        {
            foreach ((string key, string value) in JsonSerializer.Deserialize<Dictionary<string, string>>(WholeFile.Read(file)) ?? []) Values[key] = value;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"The preferences could not be read and start empty: {exception.Message}");
        }
    }

    static void Changed()
    {
        isChanged = true;
        hasFailed = false;
    }
}
