/*
 * Follows the scheduling of local notifications as the game is paused and resumed. The test class
 * itself plays the platform's notification service: the game's scheduler calls it through the
 * interface, and it keeps what was scheduled in a list that the test reads. Pausing the world
 * stands for leaving the game and fills the list; resuming empties it again.
 */
using Kestra.Vantrel.Notifications;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Online;
using Vell.Game.Shop;
using Vell.Tests.Menu;

namespace Vell.Tests.Online;

public sealed class NotificationTests : INativeLocalNotificationService
{
    /// <summary>The identifier of each notification, and in how many minutes it appears.</summary>
    readonly List<string> scheduled = [];

    [Fact]
    public void Notifications_are_scheduled_when_the_player_leaves_if_the_player_has_agreed()
    {
        using var scene = new TestServiceScene();
        var services = scene.Services;
        services.Bind<INativeLocalNotificationService>().ToInstance(this);
        services.Bind<LocalNotificationService>().ToNewComponentOnNewObject().Single();
        // There are no gift boxes, so the database is given no time service.
        services.Bind<VellScheduledGiftBoxDatabase>().ToInstance(new(giftBoxes: [], timeService: null!));
        services.Bind<VellGiftInbox>().Single();
        services.Bind<VellLocalNotificationScheduler>().ToNewComponentOnNewObject().Single();
        var inventory = services.Resolve<Inventory>();
        Assert.True(services.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(
            out var crystal, "crystal_common", "b1", readyToOpen: false, scene.Test.World.Time.UtcNow, timerReducedBySeconds: 60));
        inventory.AddLoot(crystal, isNew: true);
        inventory.SlotLoot(0, "b1");

        // Resolving creates the scheduler, which must exist before the first pause in order to
        // react to it.
        var scheduler = services.Resolve<VellLocalNotificationScheduler>();
        scene.Test.Step();
        scene.Test.World.Pause(paused: true);
        // The platform already reports that it is registered, so the list is empty because the
        // player has not been asked yet.
        Assert.Empty(scheduled);
        scheduler.AskUserForNotificationPermission();
        // Players are asked only once.
        Assert.True(scheduler.AskUserForNotificationPermission().IsRejected());
        // Agreeing does not schedule anything for a pause that has already begun; the game has to
        // be resumed and paused again.
        scene.Test.World.Pause(paused: false);
        scene.Test.World.Pause(paused: true);
        // Reminders after 3, 7, 14 and 30 days come first.
        Assert.Equal(["callback_to_game_3 4320", "callback_to_game_7 10080"], scheduled.Take(2));
        // The crystal takes 3 minutes, of which one is taken off, so it can be opened in 2 minutes. Further reminders follow 3 and 12 hours after that, and later.
        Assert.Equal(["loot_box_0 2", "loot_box_3 182", "loot_box_12 722"], scheduled.Skip(4).Take(3));

        scene.Test.World.Pause(paused: false);
        Assert.Empty(scheduled);
    }

    bool INativeLocalNotificationService.IsRegisteredForNotifications => true;
    IPromise INativeLocalNotificationService.TryRegisterForNotifications() => new Deferred().Resolve();
    ReceivedLocalNotification? INativeLocalNotificationService.GetReceivedNotification() => null;
    /// <summary>
    /// Whole minutes are kept, so a fraction of a minute does not matter. Three days give 3 x 1440
    /// = 4320, and three hours after the crystal's 2 minutes give 182.
    /// </summary>
    void INativeLocalNotificationService.ScheduleNotification(ScheduledLocalNotification notif) =>
        scheduled.Add($"{notif.PlacementId} {Math.Floor(notif.TimeUntilFire.TotalMinutes)}");
    void INativeLocalNotificationService.ClearReceivedNotifications() { }
    void INativeLocalNotificationService.CancelAllScheduledNotifications() => scheduled.Clear();
}
