/*
 * Matches tag sets split from text against a filter built from serializable lists.
 */
using Vantrel.Online;

namespace Vell.Framework.Tests.DateAndTime;

public class TagFilterTests
{
    [Theory]
    [InlineData("VIP", true)]
    [InlineData("vip banned", false)]
    [InlineData("vip new old", false)]
    [InlineData("vip new", true)]
    [InlineData("new", false)]
    public void A_tag_filter_respects_its_inclusion_and_exclusion_lists(string tags, bool expected)
    {
        var tagSet = new MutableTagSet(tags.Split(' '));
        // Needs vip, and neither banned nor new and old together: "vip new" passes because old is
        // absent. Letter case doesn't matter.
        var filter = new SerializableTagFilter { inclusionTagsAny = ["vip"], exclusionTagsAny = ["Banned"], exclusionTagsAll = ["new", "old"] };

        Assert.Equal(expected, filter.GenerateTagFilter().IsSatisfiedByTagSet(tagSet));
        // An empty filter accepts everything.
        Assert.True(new MutableTagFilter().IsSatisfiedByTagSet(tagSet));
    }
}
