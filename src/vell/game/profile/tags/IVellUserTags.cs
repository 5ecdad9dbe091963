using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Profile;

/// <summary>The server's tags for the player's account. Each is a name, some with a value.</summary>
public interface IVellUserTags
{
    /// <summary>A tag with a value is written "name:value".</summary>
    IEnumerable<string> AllTags { get; }

    /// <inheritdoc cref="AllTags"/>
    List<string> AllTagList { get; }
    string GenerateCommaSeparatedSortedString();

    /// <summary>A name without a value matches any value. The case of values is ignored.</summary>
    bool ContainsTag(string tag);
    bool ContainsTag(VellUserTag tag);

    /// <summary>Returns false if there is no such tag or it has no value.</summary>
    bool TryGetEnumTagValue(string tagKey, [NotNullWhen(true)] out string? tagValue);
}
