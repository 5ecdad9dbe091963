using Vell.Framework.Data;

namespace Vell.Framework.Online;

public sealed record ParsedItems<T>(string Key, IReadOnlyList<T> Items);

public sealed record FailedParseItems(string Key, DataValue Data);

/// <summary>What could be read of a profile or of a change of one, and what could not.</summary>
public sealed class OrderedParseResult<T>
{
    public List<ParsedItems<T>> OrderedParsedItems { get; } = [];
    public List<FailedParseItems> OrderedFailedItems { get; } = [];
    public bool WasSuccessful => OrderedFailedItems.Count == 0;
}
