using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Parses a profile or a profile modification in the order that the game defines, whatever the order of the server's response.</summary>
public interface IOrderedProfileResponseItemsParser<T> where T : class
{
    OrderedParseResult<T> ParseResponseContainer(IDataContainer response);
}

/// <summary>Ignores top-level keys of the response that the registry doesn't name.</summary>
public sealed class OrderedParser<T>(OrderedParserRegistry<T> registry) : IOrderedProfileResponseItemsParser<T> where T : class
{
    public OrderedParseResult<T> ParseResponseContainer(IDataContainer response)
    {
        var result = new OrderedParseResult<T>();
        foreach (var (key, parser) in registry.EnumerateKeyParserPairs())
        {
            if (!response.TryGetDataValue(key, out var value)) continue;
            T[] items = [.. parser.ParseResponseDataValue(key, value, out bool success)];
            if (!success) result.OrderedFailedItems.Add(new(key, value));
            if (items.Length > 0) result.OrderedParsedItems.Add(new(key, items));
        }
        return result;
    }
}
