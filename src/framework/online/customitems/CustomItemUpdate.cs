using Vell.Framework.Data;

namespace Vantrel.Online.CustomItems;

/// <summary>A changed item, as it was before, and what was asked for.</summary>
/// <param name="IncrementedParameters">By how much, not the sums.</param>
public sealed record CustomItemUpdate(
    ICustomItem UpdatedItem, IDataContainer OldParameters, IDataContainer? SetParameters, IDataContainer? IncrementedParameters,
    List<string>? RemovedParameters);
