/*
 * Passes the whole string to the inherited loop as its only element, and the new item decides
 * whether the text is valid.
 */
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Parses a string into one item.</summary>
public sealed class ProfileResponseStringItemParser<T>(Instantiator instantiator) : ProfileResponseItemParser<T, string>(instantiator, kindForLog: "string")
    where T : class, IProfileResponseStringItem
{
    /// <summary>
    /// An empty string still counts as an element.
    /// </summary>
    protected override IReadOnlyList<string>? ReadElements(DataValue value) => value.AsString is { } text ? [text] : null;

    protected override bool TryParse(T item, string key, string element) => item.TryParseFrom(key, element);
}
