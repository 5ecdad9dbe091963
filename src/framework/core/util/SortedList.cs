using System.Collections;

namespace Vantrel.Util;

/// <summary>A list that keeps its elements in ascending order of a separate key. Elements with equal keys keep the order in which they were added.</summary>
public class SortedList<TElement, TKey> : IEnumerable<TElement> where TKey : IComparable<TKey>
{
    // The elements are stored a second time without keys, so that enumerating them doesn't allocate an iterator.
    readonly List<(TKey Key, TElement Element)> _pairs = [];
    readonly List<TElement> _elements = [];

    public int Count => _elements.Count;
    public TElement this[int i] => _elements[i];

    public List<TElement>.Enumerator GetEnumerator() => _elements.GetEnumerator();
    IEnumerator<TElement> IEnumerable<TElement>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    public List<(TKey Key, TElement Element)>.Enumerator GetPairEnumerator() => _pairs.GetEnumerator();

    public bool ContainsSortKey(TKey sortKey) => _pairs.Exists(pair => pair.Key.CompareTo(sortKey) == 0);
    public bool Contains(TElement element) => _elements.Contains(element);

    public void Add(TKey sortKey, TElement element)
    {
        int index = Count;
        if (index > 0 && sortKey.CompareTo(_pairs[^1].Key) < 0) index = _pairs.FindIndex(pair => sortKey.CompareTo(pair.Key) < 0);
        _pairs.Insert(index, (sortKey, element));
        _elements.Insert(index, element);
    }

    public void AddRange(IEnumerable<(TKey Key, TElement Element)> pairs)
    {
        foreach (var (key, element) in pairs) Add(key, element);
    }

    /// <summary>Removes the first occurrence, if there is one.</summary>
    public void Remove(TElement element) => RemoveAt(_elements.IndexOf(element));

    /// <summary>Does nothing for an index outside of the list.</summary>
    public void RemoveAt(int index)
    {
        if (index < 0 || index >= Count) return;
        _elements.RemoveAt(index);
        _pairs.RemoveAt(index);
    }

    /// <summary>Removes the elements of the pairs, regardless of their keys.</summary>
    public void RemoveRange(IEnumerable<(TKey Key, TElement Element)> pairs)
    {
        foreach (var (_, element) in pairs) Remove(element);
    }

    public void RemoveRange(IEnumerable<TElement> elements)
    {
        foreach (var element in elements) Remove(element);
    }

    public void Clear()
    {
        _elements.Clear();
        _pairs.Clear();
    }
}
