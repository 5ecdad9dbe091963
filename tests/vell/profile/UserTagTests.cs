using Vell.Game.Profile;

namespace Vell.Tests.Profile;

public class UserTagTests
{
    /// <summary>A tag is written as "name:value" or only "name". Letter case matters for names, not for values.</summary>
    [Theory]
    [InlineData("k", true)]
    [InlineData("k:blue", true)]
    [InlineData("k:BLUE", true)]
    [InlineData("K:blue", false)]
    [InlineData("k:red", false)]
    [InlineData("x:", true)]    // without a value, the colon is a part of the name
    [InlineData("x", false)]
    [InlineData("a:b:c", true)]    // the name is "a", and the value is "b:c"
    [InlineData("a:b", false)]
    public void A_user_tag_is_found_by_its_name_alone_or_together_with_its_latest_value(string tag, bool isSet) =>
        Assert.Equal(isSet, new VellMutableUserTags(["k:red", "x:", "a:b:c", "k:blue"]).ContainsTag(tag));

    [Fact]
    public void A_user_tag_is_removed_by_its_name_without_the_value()
    {
        var tags = new VellMutableUserTags(["b", "a:1"]);
        // There is no name "a:1".
        tags.RemoveTag("a:1");
        Assert.Equal("a:1,b", tags.GenerateCommaSeparatedSortedString());
        tags.RemoveTag("a");
        Assert.Equal(["b"], tags.AllTagList);
        // This tag has no value.
        Assert.False(tags.TryGetEnumTagValue("b", out _));
    }
}
