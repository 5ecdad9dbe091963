/*
 * Turns a container tree into plain dictionaries and lists that Json can write, and builds
 * containers from such dictionaries, including those Json.TryRead returns. ToMap recurses by
 * itself; in the other direction ToContainer, ToValue, ToTypedList and ToContainers work together,
 * going down one level at a time. The way back can lose entries, because nulls and values of
 * unsupported types are dropped.
 */
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Vell.Framework.Data;

/// <summary>Converts between data containers and dictionaries of untyped values. This is the step between a container and its JSON.</summary>
static class DataContainerMaps
{
    public static Map ToMap(IDataContainer container, int depth = 0)
    {
        // Containers are held by reference, so one may contain itself; this check ends that
        // recursion. Json.Write doesn't count levels itself.
        if (depth > Json.MaximumDepth) throw new FormatException("The data container is nested too deeply");

        var map = new Map(container.Count);
        foreach (string key in container.GetKeys())
        {
            var value = container.GetDataValue(key)!;
            if (!Enum.IsDefined(value.DataType)) continue;
            // Nested containers become new maps, but lists of scalars are handed over as the same
            // object, not a copy. A null container or list stays in the map as null.
            map[key] = value.DataType switch
            {
                DataValueType.DataContainer when value.AsDataContainer is { } nested => ToMap(nested, depth + 1),
                DataValueType.DataContainerList => value.AsDataContainerList?.ConvertAll(element => ToMap(element ?? throw new FormatException("A list of data containers contains null"), depth + 1)),
                _ => value.AsObject,
            };
        }
        return map;
    }

    public static MutableDataContainer ToContainer(IReadOnlyDictionary<string, object?> map)
    {
        var container = new MutableDataContainer();
        foreach (var (key, value) in map)
        {
            // A map with a = 1 and b = null gives a container with only a.
            if (ToValue(value) is { } dataValue) container.SetValue(key, dataValue);
        }
        return container;
    }

    /// <summary>
    /// Containers have one integer and one float type, so int and float are widened. A JSON array
    /// arrives as a list of objects and needs ToTypedList to find its element type, whereas lists
    /// that are already typed are stored as they are.
    /// </summary>
    static DataValue? ToValue(object? value) => value switch
    {
        string text => new(text),
        int number => new((long)number),
        long number => new(number),
        float number => new((double)number),
        double number => new(number),
        bool flag => new(flag),
        List<string> texts => new(texts),
        List<long> numbers => new(numbers),
        List<double> numbers => new(numbers),
        List<bool> flags => new(flags),
        IReadOnlyDictionary<string, object?> map => new(ToContainer(map)),
        IEnumerable<IReadOnlyDictionary<string, object?>> maps => new(ToContainers(maps)),
        List<object?> list => ToTypedList(list),
        _ => null,
    };

    /// <summary>
    /// The first element determines the type of the list; elements of other types are skipped. Only integers and floats can be mixed: JSON writes 2.0 as 2.
    /// </summary>
    static DataValue? ToTypedList(List<object?> list) => list.FirstOrDefault() switch
    {
        _ when list.Count == 0 => DataValue.EmptyListDataValue(),
        string => new(list.OfType<string>().ToList()),
        long or double when list.Exists(static element => element is double) =>
            new([.. list.Where(static element => element is long or double).Select(static number => number is long whole ? whole : (double)number!)]),
        long => new(list.OfType<long>().ToList()),
        bool => new(list.OfType<bool>().ToList()),
        IReadOnlyDictionary<string, object?> => new(ToContainers(list.OfType<IReadOnlyDictionary<string, object?>>())),
        _ => null,
    };

    /// <summary>
    /// OfType also drops null elements: two maps and a null give two containers.
    /// </summary>
    static List<IMutableDataContainer> ToContainers(IEnumerable<IReadOnlyDictionary<string, object?>?> maps) =>
        [.. maps.OfType<IReadOnlyDictionary<string, object?>>().Select(ToContainer)];
}
