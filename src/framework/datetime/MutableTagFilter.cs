namespace Vantrel.Online;

// Not used by the game: all types in this file.

/// <summary>Rules for a set of tags. A rule without tags is always fulfilled.</summary>
public interface ITagFilter
{
    ITagSet InclusionTagsAny { get; }
    ITagSet InclusionTagsAll { get; }
    ITagSet ExclusionTagsAny { get; }
    ITagSet ExclusionTagsAll { get; }
    bool IsSatisfiedByTagSet(ITagSet tags);
}

public sealed class MutableTagFilter : ITagFilter
{
    public MutableTagSet InclusionTagsAny { get; set; } = new();
    public MutableTagSet InclusionTagsAll { get; set; } = new();
    public MutableTagSet ExclusionTagsAny { get; set; } = new();
    public MutableTagSet ExclusionTagsAll { get; set; } = new();

    ITagSet ITagFilter.InclusionTagsAny => InclusionTagsAny;
    ITagSet ITagFilter.InclusionTagsAll => InclusionTagsAll;
    ITagSet ITagFilter.ExclusionTagsAny => ExclusionTagsAny;
    ITagSet ITagFilter.ExclusionTagsAll => ExclusionTagsAll;

    public bool IsSatisfiedByTagSet(ITagSet tags) =>
        // Any set "contains" an empty one, so empty exclusions have to be ignored.
        tags.ContainsAny(InclusionTagsAny)
        && tags.ContainsAll(InclusionTagsAll)
        && !(ExclusionTagsAny.Count > 0 && tags.ContainsAny(ExclusionTagsAny))
        && !(ExclusionTagsAll.Count > 0 && tags.ContainsAll(ExclusionTagsAll));
}

/// <summary>The authored form of a tag filter.</summary>
public sealed class SerializableTagFilter
{
    [Authored] public List<string> inclusionTagsAny = [];
    [Authored] public List<string> inclusionTagsAll = [];
    [Authored] public List<string> exclusionTagsAny = [];
    [Authored] public List<string> exclusionTagsAll = [];

    public MutableTagFilter GenerateTagFilter() => new()
    {
        InclusionTagsAny = new(inclusionTagsAny),
        InclusionTagsAll = new(inclusionTagsAll),
        ExclusionTagsAny = new(exclusionTagsAny),
        ExclusionTagsAll = new(exclusionTagsAll),
    };
}
