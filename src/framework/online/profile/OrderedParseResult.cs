using Vell.Framework.Data;

namespace Vell.Framework.Online;

public sealed record ParsedItems<T>(string Key, IReadOnlyList<T> Items);

public sealed record FailedParseItems(string Key, DataValue Data);

/// <summary>The parsed and the failed parts of a profile or a profile modification.</summary>
public sealed class OrderedParseResult<T>
{
    public List<ParsedItems<T>> OrderedParsedItems { get; } = [];
    public List<FailedParseItems> OrderedFailedItems { get; } = [];
    public bool WasSuccessful => OrderedFailedItems.Count == 0;
}
