/*
 * Passes the whole list to the inherited loop as one element, so that a single item reads all the
 * strings.
 */
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Parses a list of strings into a single item.</summary>
public sealed class ProfileResponseStringListItemParser<T>(Instantiator instantiator)
    : ProfileResponseItemParser<T, List<string>>(instantiator, kindForLog: "string-list") where T : class, IProfileResponseStringListItem
{
    /// <summary>
    /// The outer list has one entry: three strings give one item, not three, and an empty list also
    /// gives one.
    /// </summary>
    protected override IReadOnlyList<List<string>>? ReadElements(DataValue value) => value.AsStringList is { } list ? [list] : null;

    protected override bool TryParse(T item, string key, List<string> element) => item.TryParseFrom(key, element);

    /// <summary>
    /// Runs only when the value is no string list; an item that rejects its list gets the inherited
    /// message.
    /// </summary>
    protected override void LogWrongValue(string key) =>
        Snitch.LogError($"Failed to parse string-list response item - value is not a valid string-list: {key}");
}
