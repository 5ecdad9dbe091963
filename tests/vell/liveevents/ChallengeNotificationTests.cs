using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Tests.Menu;

namespace Vell.Tests.LiveEvents;

public class ChallengeNotificationTests
{
    [Fact]
    public void Challenge_notifications_share_four_places_and_wait_while_a_question_is_open()
    {
        using var scene = new TestServiceScene();
        var panel = scene.Services.Instantiator.Copy<TimedChallengeNotificationPanel>(TimedChallengeNotificationPanel.Template);
        for (int i = 0; i < 5; i++) panel.ShowNotifications(Challenge());

        scene.Test.RunSeconds(.25);
        Assert.Equal(3, CountVisible());
        scene.Test.RunSeconds(1.75);
        Assert.Equal(4, CountVisible());
        scene.Test.RunSeconds(2);
        Assert.Equal(1, CountVisible());    // the fifth, in the place of the first
        panel.ShowNotifications(Challenge());
        scene.Test.RunSeconds(1);
        Assert.Equal(2, CountVisible());
        scene.Test.RunSeconds(5);
        var question = scene.Services.Resolve<BackButtonController>().RequestHiddenLens();
        var challenge = Challenge();
        for (int i = 0; i < 3; i++) panel.ShowNotifications(challenge);
        scene.Test.RunSeconds(1);
        Assert.Equal((0, false), (CountVisible(), panel.backdrop.GetBool(TimedChallengeNotificationPanel.ActiveParameter)));
        question.Finish();
        scene.Test.RunSeconds(1);
        Assert.Equal(1, CountVisible());
        while (CountVisible() > 0) scene.Test.Step();
        Assert.InRange(panel.backdrop.Get<CanvasGroup>()!.Alpha, 0, .1f);
        scene.Test.RunSeconds(1);
        Assert.Empty(panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>());

        static ITimedChallengeInfo Challenge() => new TimedChallengeGroup.Factory(new()).CreateFromTimedChallengeScriptable(
            new() { titleId = "challenge_daily_wake_title" }, "", default, ChallengeType.Daily, null);
        int CountVisible() => panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>().Count(note => !note.IsDoneShowing());
    }
}
