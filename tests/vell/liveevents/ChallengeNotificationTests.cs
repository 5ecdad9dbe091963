using Vell.Game.LiveEvents;
using Vell.Tests.Menu;

namespace Vell.Tests.LiveEvents;

public class ChallengeNotificationTests
{
    [Fact]
    public void Five_at_once_show_one_after_the_other_in_four_places()
    {
        using var scene = new PieceScene();
        var panel = scene.Services.Instantiator.Copy<TimedChallengeNotificationPanel>(TimedChallengeNotificationPanel.Template);
        var group = new TimedChallengeGroup.Factory(new()).CreateFromTimedChallengeScriptable(
            new() { titleId = "challenge_daily_wake_title" }, "", default, ChallengeType.Daily, null);
        for (int i = 0; i < 5; i++) panel.ShowNotifications(group);

        scene.Test.Seconds(.25);
        Assert.Equal(3, Shown());
        scene.Test.Seconds(1.75);
        Assert.Equal(4, Shown());
        scene.Test.Seconds(2);
        Assert.Equal(1, Shown());    // the fifth, in the place of the first
        panel.ShowNotifications(group);
        scene.Test.Seconds(1);
        Assert.Equal(2, Shown());
        scene.Test.Seconds(5);
        Assert.Empty(panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>());

        int Shown() => panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>().Count(note => !note.IsDoneShowing());
    }
}
