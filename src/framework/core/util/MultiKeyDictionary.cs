namespace Kestra.Vantrel.Util;

/// <summary>A dictionary with two keys. Reading a first key that doesn't exist adds an empty inner dictionary for it. Not used by the game.</summary>
public sealed class MultiKeyDictionary<TKey1, TKey2, TValue> where TKey1 : notnull where TKey2 : notnull
{
    readonly Dictionary<TKey1, Dictionary<TKey2, TValue>> maps = [];

    public Dictionary<TKey2, TValue> this[TKey1 key]
    {
        get
        {
            if (!maps.TryGetValue(key, out var map)) maps.Add(key, map = []);
            return map;
        }
    }

    public bool ContainsKey(TKey1 key1, TKey2 key2) => maps.TryGetValue(key1, out var map) && map.ContainsKey(key2);
}
