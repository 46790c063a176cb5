using Newtonsoft.Json;

namespace Quelto.Norvek.Storage;

/// <summary>Single values by their names. Each kind has names of its own.</summary>
public abstract class BaseStorageKeyValueStore<T> : StorageObject<T> where T : BaseStorageKeyValueStore<T>
{
    [JsonProperty("s")] public Dictionary<string, string> StringValues { get; set; } = [];
    [JsonProperty("i")] public Dictionary<string, int> IntValues { get; set; } = [];
    [JsonProperty("d")] public Dictionary<string, double> DoubleValues { get; set; } = [];
    [JsonProperty("b")] public Dictionary<string, bool> BoolValues { get; set; } = [];

    public string? GetString(string key, string? defaultValue) => StringValues.GetValueOrDefault(key, defaultValue!);
    public void SetString(string key, string value) => StringValues[key] = value;
    public int GetInt(string key, int defaultValue) => IntValues.GetValueOrDefault(key, defaultValue);
    public void SetInt(string key, int value) => IntValues[key] = value;
    public double GetDouble(string key, double defaultValue) => DoubleValues.GetValueOrDefault(key, defaultValue);
    public void SetDouble(string key, double value) => DoubleValues[key] = value;
    public bool GetBool(string key, bool defaultValue) => BoolValues.GetValueOrDefault(key, defaultValue);
    public void SetBool(string key, bool value) => BoolValues[key] = value;

    public bool HasKey(string key) =>
        StringValues.ContainsKey(key) || IntValues.ContainsKey(key) || DoubleValues.ContainsKey(key) || BoolValues.ContainsKey(key);

    public void Remove(string key)
    {
        StringValues.Remove(key);
        IntValues.Remove(key);
        DoubleValues.Remove(key);
        BoolValues.Remove(key);
    }

    public void Clear()
    {
        StringValues.Clear();
        IntValues.Clear();
        DoubleValues.Clear();
        BoolValues.Clear();
    }
}

/// <summary>The one that every player has.</summary>
[StorageObject(Key, false, false)]
public sealed class StorageKeyValueStore : BaseStorageKeyValueStore<StorageKeyValueStore>
{
    public const string Key = "kvstore";
}
