using System.Globalization;
using System.Text.Json;
using Engine;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Files;

namespace Quelto.Plimsa.Common;

/// <summary>Values by key, which a module of the SDK keeps in a file of its own. It belongs to the main thread.</summary>
public sealed class PersistentData
{
    readonly string file;
    readonly Dictionary<string, JsonElement> _data;
    bool _isDirty;

    public PersistentData(string file)
    {
        this.file = file;
        _data = Read(file);
    }

    public bool HasKey(string key) => _data.ContainsKey(key);
    public T? Get<T>(string key) => _data.TryGetValue(key, out JsonElement value) ? value.Deserialize<T>() : default;

    public void Set<T>(string key, T value)
    {
        _data[key] = JsonSerializer.SerializeToElement(value);
        _isDirty = true;
    }

    public void Remove(string key) => _isDirty |= _data.Remove(key);

    public void Clear()
    {
        _isDirty |= _data.Count > 0;
        _data.Clear();
    }

    /// <summary>Writes what has changed; false, and a line in the log, when that fails. The next call tries again.</summary>
    public bool TrySave()
    {
        if (!_isDirty) return true;
        try
        {
            UserFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(_data));
            _isDirty = false;
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CoreLogger.Core.Exception(exception, "The SDK's values could not be written");
            return false;
        }
    }

    /// <summary>Takes a value over from the preferences, where older versions kept it; null when there is none or of another type.</summary>
    public object? Recover<T>(string key)
    {
        if (!Preferences.Has(key)) return null;
        string text = Preferences.GetText(key);
        object? value = typeof(T) == typeof(string) ? text
            : typeof(T) == typeof(float) ? ReadNumber(text)
            : typeof(T) == typeof(int) ? Preferences.GetInt(key)
            : typeof(T) == typeof(bool) ? Preferences.GetInt(key) == 1
            : null;
        if (value != null) Set(key, value);
        return value;
    }

    static float ReadNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : 0;

    static Dictionary<string, JsonElement> Read(string file)
    {
        try { return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(WholeFile.Read(file)) ?? [] : []; }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            CoreLogger.Core.Warn($"The SDK's values could not be read and start empty: {exception.Message}");
            return [];
        }
    }
}
