/*
 * Shows progress notifications for a weekly challenge group when a button is pressed. Build makes
 * the button, and Opened copies the notification panel from its template, creates the group from a
 * loaded resource and subscribes to the click. Interact clicks the same button, so it has an
 * effect only after Opened has subscribed.
 */
using Vell.Game.LiveEvents;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Notifications about progress in challenges. They are queued when there are many.</summary>
sealed class ChallengesPage : GalleryPage
{
    public override string Name => "Challenges";
    public override float SecondsAfterInteraction => 1;

    public override void Build(TemplateNode page) => page.Child("Progress").At(162, 1300, 800, 150).Button(KitColor.Violet, "Show progress", "kit/icons/calendar");

    public override void Opened(SceneObject page)
    {
        var notifications = page.Scene!.Container.Instantiator.Copy<TimedChallengeNotificationPanel>(TimedChallengeNotificationPanel.Template, page.Transform);
        var group = new TimedChallengeGroup.Factory(new()).CreateFromTimedChallengeScriptable(
            page.World.Resources.Load<TimedChallengeScriptable>("ScriptableObjects/Challenges/WeeklyFriends"), instanceID: "", expiry: default,
            ChallengeType.Weekly, dataContainer: null);
        page.Transform.Find("Progress")!.Object.Get<Button>()!.OnClick += () =>
        {
            // Append puts the group itself after its sub-challenges, so with three of them this
            // loop makes four calls and the repeat below a fifth. The repeat needs a group with at
            // least one sub-challenge.
            foreach (var challenge in group.SubChallenges.Append(group)) notifications.ShowNotifications(challenge);
            // One challenge makes progress twice.
            notifications.ShowNotifications(group.SubChallenges[0]);
        };
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Progress")!.Object.Get<Button>()!.Click();
}
