using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Online;

/// <summary>A part of a requested profile modification or of the server's response to it.</summary>
public interface IProfileItem;

/// <summary>
/// Items grouped by their exact type, in the order in which the first of each type was added. A lookup by type never returns items of derived
/// types.
/// </summary>
public sealed class ProfileItemCollection<T> where T : class
{
    readonly List<(Type ItemType, List<T> ItemList)> _pairList = [];

    public void AddItem(T item)
    {
        if (Find(item.GetType()) is { } list) list.Add(item);
        else _pairList.Add((item.GetType(), [item]));
    }

    public void AddItems(IEnumerable<T> items)
    {
        foreach (var item in items) AddItem(item);
    }

    public T? GetFirst(Type itemType) => Find(itemType)?[0];

    public TItem? GetFirst<TItem>() where TItem : class, T => (TItem?)GetFirst(typeof(TItem));

    public bool TryGetFirst(Type itemType, [NotNullWhen(true)] out T? item) => (item = GetFirst(itemType)) != null;

    public bool TryGetFirst<TItem>([NotNullWhen(true)] out TItem? item) where TItem : class, T => (item = GetFirst<TItem>()) != null;

    public bool TryGetAll<TItem>([NotNullWhen(true)] out List<TItem>? items) where TItem : class, T =>
        (items = Find(typeof(TItem))?.ConvertAll(item => (TItem)item)) != null;

    public IEnumerable<TItem> EnumerateAll<TItem>() where TItem : class, T => Find(typeof(TItem))?.Cast<TItem>() ?? [];

    public IEnumerable<T> EnumerateAll() => _pairList.SelectMany(pair => pair.ItemList);

    List<T>? Find(Type type) => _pairList.Find(pair => pair.ItemType == type).ItemList;
}
