using Vell.Game.Profile;

namespace Vell.Tests.Profile;

public class UserTagTests
{
    [Theory]
    [InlineData("k", true)]
    [InlineData("k:blue", true)]
    [InlineData("k:BLUE", true)]
    [InlineData("K:blue", false)]
    [InlineData("k:red", false)]
    [InlineData("x:", true)]
    [InlineData("x", false)]
    [InlineData("a:b:c", true)]
    [InlineData("a:b", false)]
    public void Tags_are_names_with_or_without_a_value(string tag, bool isSet) =>
        Assert.Equal(isSet, new VellMutableUserTags(["k:red", "x:", "a:b:c", "k:blue"]).ContainsTag(tag));

    [Fact]
    public void Tags_go_by_their_name_alone()
    {
        var tags = new VellMutableUserTags(["b", "a:1"]);
        tags.RemoveTag("a:1");
        Assert.Equal("a:1,b", tags.GenerateCommaSeparatedSortedString());
        tags.RemoveTag("a");
        Assert.Equal(["b"], tags.AllTagList);
        Assert.False(tags.TryGetEnumTagValue("b", out _));
    }
}
