/*
 * Stores tags in lower case and converts each tag it is given before adding, removing or looking
 * it up, which makes the set ignore case. The methods that take several tags go through the ones
 * for a single tag, so the conversion happens in one place per operation.
 */
using System.Collections;

namespace Vantrel.Online;

// Not used by the game: all types in this file.

/// <summary>A read-only set of tags. Ignores case.</summary>
public interface ITagSet : IEnumerable<string>
{
    int Count { get; }
    bool ContainsTag(string tag);
    bool ContainsAll(IEnumerable<string> tags);

    /// <summary>Also true if the given list is empty.</summary>
    bool ContainsAny(IEnumerable<string> tags);
}

public interface IMutableTagSet : ITagSet
{
    void AddTag(string tag);
    void AddTags(IEnumerable<string> tags);
    void RemoveTag(string tag);
    void RemoveTags(IEnumerable<string> tags);
    void Clear();
}

/// <summary>A set of tags, kept in lower case.</summary>
public sealed class MutableTagSet : IMutableTagSet
{
    /// <summary>
    /// Compares case-sensitively by default, so a tag added here without conversion to lower case
    /// could not be found if it had capitals.
    /// </summary>
    readonly HashSet<string> lowercaseTags = [];

    public MutableTagSet() { }

    public MutableTagSet(IEnumerable<string> tags) => AddTags(tags);

    public int Count => lowercaseTags.Count;

    public void AddTag(string tag) => lowercaseTags.Add(tag.ToLowerInvariant());

    public void AddTags(IEnumerable<string> tags)
    {
        foreach (string tag in tags) AddTag(tag);
    }

    public void RemoveTag(string tag) => lowercaseTags.Remove(tag.ToLowerInvariant());

    public void RemoveTags(IEnumerable<string> tags)
    {
        foreach (string tag in tags) RemoveTag(tag);
    }

    public void Clear() => lowercaseTags.Clear();

    public bool ContainsTag(string tag) => lowercaseTags.Contains(tag.ToLowerInvariant());

    /// <summary>
    /// True for an empty list, since no tag is missing.
    /// </summary>
    public bool ContainsAll(IEnumerable<string> tags) => tags.All(ContainsTag);

    public bool ContainsAny(IEnumerable<string> tags)
    {
        bool isEmpty = true;
        foreach (string tag in tags)
        {
            if (ContainsTag(tag)) return true;
            isEmpty = false;
        }
        // Reached only without a match. The flag is still true if the loop never ran, so an empty
        // list gives true, while "a" against a set of only "b" gives false.
        return isEmpty;
    }

    public IEnumerator<string> GetEnumerator() => lowercaseTags.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
