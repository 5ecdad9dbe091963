using System.Collections;

namespace Vantrel.Util;

/// <summary>A list that keeps its elements in ascending order. Equal elements keep the order in which they were added.</summary>
public class SortedComparableList<T> : IEnumerable<T> where T : IComparable<T>
{
    readonly List<T> _elements = [];

    public int Count => _elements.Count;
    public T this[int i] => _elements[i];

    public List<T>.Enumerator GetEnumerator() => _elements.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool Contains(T element) => _elements.Contains(element);

    public void Add(T element)
    {
        int index = Count;
        if (index > 0 && element.CompareTo(_elements[^1]) < 0) index = _elements.FindIndex(other => element.CompareTo(other) < 0);
        _elements.Insert(index, element);
    }

    public void AddRange(IEnumerable<T> elements)
    {
        foreach (var element in elements) Add(element);
    }

    /// <summary>Removes the first occurrence, if there is one.</summary>
    public void Remove(T element) => _elements.Remove(element);

    /// <summary>Does nothing for an index outside of the list.</summary>
    public void RemoveAt(int index)
    {
        if (index >= 0 && index < Count) _elements.RemoveAt(index);
    }

    public void RemoveRange(IEnumerable<T> elements)
    {
        foreach (var element in elements) Remove(element);
    }

    public void Clear() => _elements.Clear();
}
