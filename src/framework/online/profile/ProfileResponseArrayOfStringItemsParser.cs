using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Parses a list of strings into one item for each string.</summary>
public sealed class ProfileResponseArrayOfStringItemsParser<T>(Instantiator instantiator)
    : ProfileResponseItemParser<T, string>(instantiator, kindForLog: "string") where T : class, IProfileResponseStringItem
{
    protected override IReadOnlyList<string>? ReadElements(DataValue value) => value.AsStringList;

    protected override bool TryParse(T item, string key, string element) => item.TryParseFrom(key, element);
}
