using Vell.Framework.Data;

namespace Vantrel.Online.CustomItems;

/// <summary>An update of a custom item: the item, its old parameters and the requested changes.</summary>
/// <param name="IncrementedParameters">The amounts that were added, not the new totals.</param>
public sealed record CustomItemUpdate(
    ICustomItem UpdatedItem, IDataContainer OldParameters, IDataContainer? SetParameters, IDataContainer? IncrementedParameters,
    List<string>? RemovedParameters);
