/*
 * Wraps the container in a one-element list, so the inherited loop creates one item and lets it
 * read the container; a value of another type gives null, which is logged as an error.
 */
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Parses a container into one item.</summary>
public sealed class ProfileResponseObjectItemParser<T>(Instantiator instantiator)
    : ProfileResponseItemParser<T, IDataContainer>(instantiator, kindForLog: "data container") where T : class, IProfileResponseDataContainerItem
{
    protected override IReadOnlyList<IDataContainer>? ReadElements(DataValue value) =>
        value.AsDataContainer is { } container ? [container] : null;

    protected override bool TryParse(T item, string key, IDataContainer element) => item.TryParseFrom(key, element);
}
