namespace Quelto.Plimsa.Core.Profiling;

/// <summary>What a profiler shows in a frame: plain values by key, and all as an array that is copied only after a change. It belongs to one thread.</summary>
public sealed class ProfilerFrameData<TKey, TValue>(int capacity) where TKey : notnull where TValue : struct
{
    readonly Dictionary<TKey, TValue> _data = new(capacity);
    TValue[] _array = [];
    uint _version, _arrayVersion;

    public IReadOnlyDictionary<TKey, TValue> Data => _data;

    public TValue[] Values
    {
        get
        {
            if (_arrayVersion == _version) return _array;
            _arrayVersion = _version;
            return _array = [.. _data.Values];
        }
    }

    public TValue this[TKey key]
    {
        get => _data[key];
        set
        {
            _data[key] = value;
            _version++;
        }
    }

    /// <summary>Sets the value; true when the key is new.</summary>
    public bool Add(TKey key, TValue value)
    {
        bool isNew = !_data.ContainsKey(key);
        this[key] = value;
        return isNew;
    }

    public bool Remove(TKey key)
    {
        if (!_data.Remove(key)) return false;
        _version++;
        return true;
    }

    public bool TryGetValue(TKey key, out TValue value) => _data.TryGetValue(key, out value);
    public bool ContainsKey(TKey key) => _data.ContainsKey(key);
    public IEnumerable<KeyValuePair<TKey, TValue>> Enumerate() => _data;
}
