using Vell.Game.LiveEvents;

namespace Vell.Tests.LiveEvents;

public class AnnouncementTests
{
    /// <summary>Each as its id and its priority.</summary>
    [Theory]
    [InlineData("A5 B10 C5", "B10 A5 C5")]
    [InlineData("X1 A5 X9 B9", "X9 B9 A5")]    // the later X counts, in the place of the first
    [InlineData("", "")]
    public void They_come_by_priority_and_each_once(string announced, string shown)
    {
        using var test = new TestWorld();
        var database = new GRBAnnouncementDatabase([.. announced.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(
            static each => new AnnouncementInfo(each[..1], int.Parse(each[1..]), requiresOld: false, new()))]);
        Assert.Equal(shown, string.Join(' ', database.OrderedAnnouncements.Select(each => each.Id + each.Priority)));
    }
}
