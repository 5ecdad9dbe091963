/*
 * Queues challenge notifications in a panel and counts the visible ones as time passes. The
 * waiting times build on each other, so changing one of them shifts the counts expected after it.
 * The last part holds notifications back behind a question and then lets the panel run empty.
 */
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Tests.Menu;

namespace Vell.Tests.LiveEvents;

public class ChallengeNotificationTests
{
    [Fact]
    public void At_most_four_challenge_notifications_are_shown_at_once_and_none_appears_over_a_question()
    {
        using var scene = new TestServiceScene();
        var panel = scene.Services.Instantiator.Copy<TimedChallengeNotificationPanel>(TimedChallengeNotificationPanel.Template);
        for (int i = 0; i < 5; i++) panel.ShowNotifications(CreateChallenge());

        // A notification appears every .1 seconds.
        scene.Test.RunSeconds(.25);
        // The notifications come at about 0, .1 and .2 seconds, which makes three after .25.
        Assert.Equal(3, CountVisible());
        scene.Test.RunSeconds(1.75);
        // Four places are taken after 2 seconds, so the fifth notification has to wait for one to
        // become free.
        Assert.Equal(4, CountVisible());
        scene.Test.RunSeconds(2);
        Assert.Equal(1, CountVisible());    // the fifth, in the place of the first
        panel.ShowNotifications(CreateChallenge());
        scene.Test.RunSeconds(1);
        Assert.Equal(2, CountVisible());
        scene.Test.RunSeconds(5);
        // Every question hides the back button.
        var questionLens = scene.Services.Resolve<BackButtonController>().RequestHiddenLens();
        // One challenge object is used for all three calls, unlike above, where each call creates
        // a new one.
        var challenge = CreateChallenge();
        for (int i = 0; i < 3; i++) panel.ShowNotifications(challenge);
        scene.Test.RunSeconds(1);
        Assert.Equal(0, CountVisible());
        Assert.False(panel.backdrop.GetBool(TimedChallengeNotificationPanel.ActiveParameter));
        // Finishing the lens ends the question, and the waiting notification may appear.
        questionLens.Finish();
        scene.Test.RunSeconds(1);
        // The same challenge waits only once.
        Assert.Equal(1, CountVisible());
        while (CountVisible() > 0) scene.Test.Step();
        Assert.InRange(panel.backdrop.Get<CanvasGroup>()!.Alpha, 0, .1f);
        scene.Test.RunSeconds(1);
        Assert.Empty(panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>());

        static ITimedChallengeInfo CreateChallenge() => new TimedChallengeGroup.Factory(new()).CreateFromTimedChallengeScriptable(
            new() { titleId = "challenge_daily_wake_title" }, instanceID: "", expiry: default, ChallengeType.Daily, dataContainer: null);
        // Finished notifications can remain in the panel for a while, so they are left out of the
        // count. The last check of the test requires that they are gone as well.
        int CountVisible() => panel.Object.GetAllInChildren<TimedChallengeNotificationPanelNotification>().Count(notification => !notification.IsDoneShowing());
    }
}
