using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Profile;

/// <summary>The tags of the active session. Only the server's responses may change them.</summary>
public sealed class VellMutableUserTags : IVellUserTags
{
    public const char EnumTagSeparator = ':';

    readonly OrderedDictionary<string, string> userTagDict = [];

    public VellMutableUserTags(IEnumerable<string> tags)
    {
        foreach (string tag in tags) SetTag(tag);
    }

    public IEnumerable<string> AllTags => userTagDict.Select(tag => Join(tag.Key, tag.Value));
    public List<string> AllTagList => [.. AllTags];

    public string GenerateCommaSeparatedSortedString() => string.Join(',', AllTags.Order(StringComparer.InvariantCulture));

    /// <summary>Replaces the previous value of a tag with the same name.</summary>
    public void SetTag(string tag)
    {
        if (TryParseEnumTag(tag, out string? key, out string? value)) userTagDict[key] = value;
        else userTagDict[tag] = "";
    }

    /// <summary>Expects the name without a value.</summary>
    public void RemoveTag(string tag) => userTagDict.Remove(tag);

    public bool ContainsTag(string tag) => TryParseEnumTag(tag, out string? key, out string? value)
        ? userTagDict.TryGetValue(key, out string? storedValue) && storedValue.Equals(value, StringComparison.OrdinalIgnoreCase)
        : userTagDict.ContainsKey(tag);

    public bool ContainsTag(VellUserTag tag) => ContainsTag(tag.ToString());

    public bool TryGetEnumTagValue(string tagKey, [NotNullWhen(true)] out string? tagValue) =>
        userTagDict.TryGetValue(tagKey, out tagValue) && tagValue.Length > 0;

    public static string Join(string tag, string? value) => string.IsNullOrEmpty(value) ? tag : tag + EnumTagSeparator + value;

    /// <summary>Splits a tag at the first colon. Returns false if either side would be empty.</summary>
    public static bool TryParseEnumTag(string tag, [NotNullWhen(true)] out string? key, [NotNullWhen(true)] out string? val)
    {
        (key, val) = (null, null);
        int separator = tag.IndexOf(EnumTagSeparator);
        if (separator <= 0 || separator == tag.Length - 1) return false;
        (key, val) = (tag[..separator], tag[(separator + 1)..]);
        return true;
    }
}
