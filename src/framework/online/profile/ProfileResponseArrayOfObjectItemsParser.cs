/*
 * Supplies the steps that depend on the element type: the value is read as a list of containers,
 * and each item fills itself from one, returning false if it is incomplete.
 */
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Parses a list of containers into one item for each container.</summary>
public sealed class ProfileResponseArrayOfObjectItemsParser<T>(Instantiator instantiator)
    : ProfileResponseItemParser<T, IDataContainer>(instantiator, kindForLog: "data container") where T : class, IProfileResponseDataContainerItem
{
    protected override IReadOnlyList<IDataContainer>? ReadElements(DataValue value) => value.AsDataContainerList;

    protected override bool TryParse(T item, string key, IDataContainer element) => item.TryParseFrom(key, element);
}
