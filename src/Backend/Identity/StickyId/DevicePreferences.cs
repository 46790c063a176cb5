using System.Text.Json;
using Engine;
using Quelto.Plimsa.Core.Files;

namespace Quelto.Identity.StickyId;

/// <summary>Small texts of the device that only this program reads.</summary>
interface IDevicePreferences
{
    /// <summary>The system brings them back when the program is installed again.</summary>
    bool AllowsBackup { get; }
    string GetString(string key);

    /// <summary>Null removes the entry. True when it is on disk.</summary>
    bool Commit(string key, string? value);
}

/// <summary>One file in the data folder. It is backed up with the saves, or not, as they are.</summary>
sealed class DevicePreferences : IDevicePreferences
{
    readonly string file;
    Dictionary<string, string> values;

    /// <summary>Throws when the file is there and can't be opened: a new id would be worse than none.</summary>
    public DevicePreferences(string folder, string name)
    {
        file = Path.Combine(folder, name + ".json");
        values = Read();
    }

    public bool AllowsBackup => true;

    public string GetString(string key) => values.GetValueOrDefault(key, "");

    public bool Commit(string key, string? value)
    {
        Dictionary<string, string> changed = new(values);
        if (value == null) changed.Remove(key);
        else changed[key] = value;
        try
        {
            UserFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(changed));
            values = changed;
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { return false; }
    }

    Dictionary<string, string> Read()
    {
        if (!File.Exists(file)) return [];
        try { return JsonSerializer.Deserialize<Dictionary<string, string>>(WholeFile.Read(file)) ?? []; }
        catch (JsonException)
        {
            IdentityLogger.StickyId.Warn($"{Path.GetFileName(file)} is damaged. It is kept aside, and the device gets a new id.");
            File.Move(file, file + ".damaged", true);
            return [];
        }
    }
}
