using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A list of texts, an item for each.</summary>
public sealed class ProfileResponseArrayOfStringItemsParser<T>(Instantiator instantiator)
    : ProfileResponseItemParser<T, string>(instantiator, "string") where T : class, IProfileResponseStringItem
{
    protected override IReadOnlyList<string>? ReadElements(DataValue value) => value.AsStringList;

    protected override bool TryParse(T item, string key, string element) => item.TryParseFrom(key, element);
}
