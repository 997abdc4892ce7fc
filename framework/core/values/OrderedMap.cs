using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Talvori;

/// <summary>
/// Values under text keys, in the order in which they came; the base library's own takes twice the time and memory. Documents are made of
/// thousands of small ones: a handful of entries is simply searched through, and only more get an index.
/// </summary>
public sealed class OrderedMap<T> : IReadOnlyDictionary<string, T>
{
    const int MostWithoutIndex = 8;

    KeyValuePair<string, T>[] entries = [];

    /// <summary>Open addressing: the place of an entry plus one, or 0 for a free slot. At most half of them are taken.</summary>
    int[]? index;

    public int Count { get; private set; }

    public T this[string key]
    {
        get => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"There is no \"{key}\"");
        set
        {
            int place = Find(key);
            if (place < 0)
                Append(key, value);
            else
                entries[place] = new(key, value);
        }
    }

    public IEnumerable<string> Keys => this.Select(e => e.Key);
    public IEnumerable<T> Values => this.Select(e => e.Value);

    public bool ContainsKey(string key) => Find(key) >= 0;

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out T value)
    {
        int place = Find(key);
        value = place < 0 ? default : entries[place].Value;
        return place >= 0;
    }

    /// <summary>Adds a value at the end. False if the key is taken.</summary>
    public bool TryAdd(string key, T value)
    {
        if (Find(key) >= 0)
            return false;
        Append(key, value);
        return true;
    }

    public void Add(string key, T value)
    {
        if (!TryAdd(key, value))
            throw new ArgumentException($"There is a \"{key}\" already");
    }

    public bool Remove(string key)
    {
        int place = Find(key);
        if (place < 0)
            return false;
        Count--;
        Array.Copy(entries, place + 1, entries, place, Count - place);
        entries[Count] = default;
        BuildIndex();
        return true;
    }

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<KeyValuePair<string, T>> IEnumerable<KeyValuePair<string, T>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    int Find(string key)
    {
        if (index is null)
        {
            for (int i = 0; i < Count; i++)
                if (entries[i].Key == key)
                    return i;
            return -1;
        }
        return index[SlotOf(key)] - 1;
    }

    /// <summary>Where the key stands in the index, or the free slot that is its own.</summary>
    int SlotOf(string key)
    {
        int mask = index!.Length - 1;
        int slot = key.GetHashCode() & mask;
        while (index[slot] != 0 && entries[index[slot] - 1].Key != key)
            slot = slot + 1 & mask;
        return slot;
    }

    void Append(string key, T value)
    {
        if (Count == entries.Length)
            Array.Resize(ref entries, Math.Max(4, Count * 2));
        entries[Count++] = new(key, value);
        if (index is null ? Count > MostWithoutIndex : Count * 2 > index.Length)
            BuildIndex();
        else if (index is not null)
            index[SlotOf(key)] = Count;
    }

    void BuildIndex()
    {
        index = null;
        if (Count <= MostWithoutIndex)
            return;
        index = new int[entries.Length * 2];
        for (int i = 0; i < Count; i++)
            index[SlotOf(entries[i].Key)] = i + 1;
    }

    public struct Enumerator(OrderedMap<T> map) : IEnumerator<KeyValuePair<string, T>>
    {
        int at = -1;

        public readonly KeyValuePair<string, T> Current => map.entries[at];
        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => ++at < map.Count;
        public void Reset() => at = -1;
        public readonly void Dispose() { }
    }
}
