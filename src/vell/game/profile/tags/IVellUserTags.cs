using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Profile;

/// <summary>How the server labels the player's account: names, some with a value.</summary>
public interface IVellUserTags
{
    /// <summary>A tag with a value is written "name:value".</summary>
    IEnumerable<string> AllTags { get; }

    /// <inheritdoc cref="AllTags"/>
    List<string> AllTagList { get; }
    string GenerateCommaSeparatedSortedString();

    /// <summary>A name alone matches with any value. In values upper and lower case don't count.</summary>
    bool ContainsTag(string tag);
    bool ContainsTag(VellUserTag tag);

    /// <summary>False for a tag without a value.</summary>
    bool TryGetEnumTagValue(string tagKey, [NotNullWhen(true)] out string? tagValue);
}
