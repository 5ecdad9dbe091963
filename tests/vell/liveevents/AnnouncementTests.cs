using Vell.Game.LiveEvents;

namespace Vell.Tests.LiveEvents;

public class AnnouncementTests
{
    /// <summary>Each announcement is written as its ID and its priority. None is hidden from children (<c>requiresOld</c>).</summary>
    [Theory]
    [InlineData("A5 B10 C5", "B10 A5 C5")]
    [InlineData("X1 A5 X9 B9", "X9 B9 A5")]    // the later X replaces the first one, in its place
    [InlineData("", "")]
    public void Announcements_are_ordered_by_priority_and_each_ID_appears_only_once(string announcements, string expected)
    {
        using var test = new TestWorld();
        var database = new GRBAnnouncementDatabase([.. announcements.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(
            static each => new AnnouncementInfo(each[..1], int.Parse(each[1..]), requiresOld: false, new()))]);
        Assert.Equal(expected, string.Join(' ', database.OrderedAnnouncements.Select(each => each.Id + each.Priority)));
    }
}
