/*
 * Holds up to a fixed number of values by key and drops the one left unused longest when another
 * comes in. A dictionary finds the node of a key at once, and a linked list keeps the same nodes
 * in order of use, newest at the front. Both change together under one lock, so an entry stands in
 * both or in neither.
 */
using System.Diagnostics.CodeAnalysis;

namespace Quelto.Plimsa.Core.Cache;

/// <summary>Keeps the values that were used last, each for a limited time if so wanted. Any thread may use it.</summary>
public sealed class LruCache<TKey, TValue> where TKey : notnull
{
    readonly Lock _lock = new();
    readonly Dictionary<TKey, LinkedListNode<CacheEntry>> _cacheIndex = [];
    readonly LinkedList<CacheEntry> _cacheLru = [];
    readonly int _capacity;
    readonly TimeSpan? _ttl;
    readonly TimeProvider clock;

    /// <param name="ttl">A negative one keeps entries for ever, as none does.</param>
    public LruCache(int capacity, TimeSpan? ttl = null, TimeProvider? clock = null)
    {
        if (capacity <= 0) throw new ArgumentException("Capacity must be greater than zero", nameof(capacity));
        if (ttl == TimeSpan.Zero)
            throw new ArgumentException("TTL cannot be zero. Zero TTL means 'don't cache' and should be handled at the caller layer.", nameof(ttl));
        (_capacity, _ttl, this.clock) = (capacity, ttl, clock ?? TimeProvider.System);
    }

    /// <summary>
    /// Time alone removes nothing: an entry that has run out still counts until a call takes it
    /// away.
    /// </summary>
    public int Count
    {
        get { lock (_lock) return _cacheIndex.Count; }
    }

    public bool TryGet(TKey? key, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        if (key is null) return false;
        lock (_lock)
        {
            if (!_cacheIndex.TryGetValue(key, out LinkedListNode<CacheEntry>? node)) return false;
            // Without an expiry the comparison with null is false, so the entry stays. With a ttl
            // of 10 seconds it is gone exactly 10 seconds after Set; reading doesn't prolong it.
            if (node.Value.ExpiresAt <= clock.GetUtcNow())
            {
                Remove(node);
                return false;
            }
            _cacheLru.Remove(node);
            _cacheLru.AddFirst(node);
            value = node.Value.Value;
            return true;
        }
    }

    public void Set(TKey key, TValue value)
    {
        ArgumentNullException.ThrowIfNull(key);
        lock (_lock)
        {
            if (_cacheIndex.TryGetValue(key, out LinkedListNode<CacheEntry>? old)) Remove(old);
            _cacheIndex[key] = _cacheLru.AddFirst(new CacheEntry(key, value, _ttl > TimeSpan.Zero ? clock.GetUtcNow() + _ttl : null));
            // With a capacity of 2, after Set A, Set B and a read of A, Set C drops B.
            if (_cacheIndex.Count > _capacity) Remove(_cacheLru.Last!);
        }
    }

    public void Evict(TKey key)
    {
        lock (_lock)
            if (_cacheIndex.TryGetValue(key, out LinkedListNode<CacheEntry>? node)) Remove(node);
    }

    public void Clear()
    {
        lock (_lock)
        {
            _cacheIndex.Clear();
            _cacheLru.Clear();
        }
    }

    /// <summary>
    /// The caller holds the lock.
    /// </summary>
    void Remove(LinkedListNode<CacheEntry> node)
    {
        _cacheIndex.Remove(node.Value.Key);
        _cacheLru.Remove(node);
    }

    sealed record CacheEntry(TKey Key, TValue Value, DateTimeOffset? ExpiresAt);
}
