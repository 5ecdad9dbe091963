using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Tests.Menu;

namespace Vell.Tests.LiveEvents;

public class ChallengeNotificationTests
{
    [Fact]
    public void Many_show_one_after_the_other_in_four_places_and_never_in_front_of_a_question()
    {
        using var scene = new TestServiceScene();
        var panel = scene.Services.Instantiator.Copy<TimedChallengeNotificationPanel>(TimedChallengeNotificationPanel.Template);
        for (int i = 0; i < 5; i++) panel.ShowNotifications(Challenge());

        scene.Test.Seconds(.25);
        Assert.Equal(3, Shown());
        scene.Test.Seconds(1.75);
        Assert.Equal(4, Shown());
        scene.Test.Seconds(2);
        Assert.Equal(1, Shown());    // the fifth, in the place of the first
        panel.ShowNotifications(Challenge());
        scene.Test.Seconds(1);
        Assert.Equal(2, Shown());
        scene.Test.Seconds(5);
        var question = scene.Services.Resolve<BackButtonController>().RequestHiddenLens();
        var moved = Challenge();
        for (int i = 0; i < 3; i++) panel.ShowNotifications(moved);
        scene.Test.Seconds(1);
        Assert.Equal((0, false), (Shown(), panel.backdrop.GetBool(TimedChallengeNotificationPanel.IsActive)));
        question.Finish();
        scene.Test.Seconds(1);
        Assert.Equal(1, Shown());
        while (Shown() > 0) scene.Test.Step();
        Assert.InRange(panel.backdrop.Get<CanvasGroup>()!.Alpha, 0, .1f);
        scene.Test.Seconds(1);
        Assert.Empty(panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>());

        static ITimedChallengeInfo Challenge() => new TimedChallengeGroup.Factory(new()).CreateFromTimedChallengeScriptable(
            new() { titleId = "challenge_daily_wake_title" }, "", default, ChallengeType.Daily, null);
        int Shown() => panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>().Count(note => !note.IsDoneShowing());
    }
}
