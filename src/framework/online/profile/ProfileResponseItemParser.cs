using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Creates an item, with its dependencies injected, for each element of a value. Parsing stops at the first invalid element.</summary>
/// <param name="kindForLog">The type of the elements, for error messages.</param>
public abstract class ProfileResponseItemParser<T, TElement>(Instantiator instantiator, string kindForLog) : IProfileResponseItemTypeParser<T>
    where T : class, IProfileResponseItem
{
    public IEnumerable<T> ParseResponseDataValue(string key, DataValue value, out bool success)
    {
        success = false;
        if (ReadElements(value) is not { } elements)
        {
            LogWrongValue(key);
            return [];
        }

        var items = new List<T>();
        foreach (var element in elements)
        {
            var item = instantiator.Create<T>();
            if (!TryParse(item, key, element))
            {
                Snitch.LogError($"Failed to parse {kindForLog} response item: {key}");
                return items;
            }
            items.Add(item);
        }
        success = true;
        return items;
    }

    /// <summary>Null when the value is of another type.</summary>
    protected abstract IReadOnlyList<TElement>? ReadElements(DataValue value);

    protected abstract bool TryParse(T item, string key, TElement element);

    protected virtual void LogWrongValue(string key) => Snitch.LogError($"Failed to parse {kindForLog} response item: {key}");
}
