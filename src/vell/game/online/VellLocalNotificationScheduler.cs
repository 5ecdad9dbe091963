/*
 * Schedules reminders when the game is paused and reports a pressed one to the analytics when the
 * game starts or resumes. There are three kinds: days of absence, crystals that can be opened, and
 * gift boxes about to expire. Each goes through Schedule, which builds the id from the placement
 * and a number and looks up the texts. TryHandleReceivedNotification later recognizes the kind by
 * that id and reads the crystal's base id from the attached data.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Notifications;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using Vell.Game.Services;
using Vell.Game.Shop;

namespace Vell.Game.Online;

/// <summary>
/// Reminds players who are away of what waits for them. The notifications are scheduled when the player leaves the game, and cancelled on return.
/// </summary>
public sealed class VellLocalNotificationScheduler : Component
{
    /// <summary>
    /// Schedule appends a number to these, as in "loot_box_3", so a received id has to be searched
    /// for the name, not compared with it.
    /// </summary>
    const string kPlacementIdCallbackToGame = "callback_to_game", kPlacementIdLootBox = "loot_box", kPlacementIdGiftBox = "gift_box";
    /// <summary>
    /// Written by ScheduleForCrystal and read back by TryHandleReceivedNotification, possibly in a
    /// later run of the game.
    /// </summary>
    const string kLootBoxCustomDataBaseID = "baseid";

    /// <summary>A safety margin after which a crystal can certainly be opened.</summary>
    const int LootBoxMarginSeconds = 5;

    /// <summary>Days after the player has left the game.</summary>
    static readonly int[] kCallbackDays = [3, 7, 14, 30];

    /// <summary>Hours after a crystal can be opened.</summary>
    static readonly int[] kLootBoxRemindersHours = [0, 3, 12, 24, 48];

    /// <summary>Hours before the first single-use gift box expires.</summary>
    static readonly int[] kGiftBoxExpiryReminderHours = [2, 6, 24, 72];

    [Inject] readonly LocalNotificationService _lns = null!;
    [Inject] readonly IReadableInventory _inventory = null!;
    [Inject] readonly InventoryLootHelper _lootHelper = null!;
    [Inject] readonly VellGiftInbox _giftInbox = null!;
    [Inject] readonly PreferenceManager _preferences = null!;
    [Inject] readonly AnalyticsEventFactory _analyticsEventFactory = null!;
    [Inject] readonly ITimeService _timeService = null!;
    [Inject] readonly LocalizationHelper locHelper = null!;

    public bool HasAskedUserForNotificationPermission => _preferences.AskedForLocalNotificationPermission;

    /// <summary>Players are asked once; later calls are rejected.</summary>
    public IPromise AskUserForNotificationPermission() => HasAskedUserForNotificationPermission
        ? new Deferred().Reject(new("The player has already been asked to allow notifications"))
        : _lns.RequestLocalNotificationPermission().Always(() => _preferences.AskedForLocalNotificationPermission = true);

    /// <summary>
    /// Pressing a notification may have launched the game, in which case no resume precedes this.
    /// </summary>
    protected override void Start() => TryHandleReceivedNotification();

    protected override void ApplicationPaused(bool paused)
    {
        if (paused) ScheduleAllLocalNotifications();
        else TryHandleReceivedNotification();
    }

    void ScheduleAllLocalNotifications()
    {
        // Nothing is scheduled before the player has been asked, or while the service isn't
        // registered for notifications.
        if (!HasAskedUserForNotificationPermission || !_lns.IsRegisteredForLocalNotifications) return;
        Snitch.Log("Scheduling all game notifications...");
        // The ids run from "callback_to_game_3" to "callback_to_game_30", all with the texts
        // "notif_callback_title" and "notif_callback_msg".
        foreach (int days in kCallbackDays) Schedule(kPlacementIdCallbackToGame, days, TimeSpan.FromDays(days), "callback");
        // The pattern skips slots whose item isn't found, and crystals that are already unlocked.
        foreach (var slot in _inventory.GetLootLoadOut())
            if (_inventory.GetLoot(slot.SlottedItem) is { IsUnlockedAlready: false } loot) ScheduleForCrystal(loot);
        ScheduleForGiftBoxes();
        Snitch.Log("Finished scheduling all game notifications.");
    }

    void ScheduleForGiftBoxes()
    {
        var singleUseBoxes = _giftInbox.GetAvailableGiftBoxes().Where(box => box.ClaimMode == GiftBoxClaimMode.Once);
        // Min ignores boxes without an expiry and gives null if none is left, so the method ends
        // here when no single-use box can expire. Otherwise only the earliest expiry gets
        // reminders.
        if (singleUseBoxes.Min(box => box.Expiry?.Time) is not { } expiry) return;
        var timeLeft = expiry - _timeService.CurrentGlobalUTCDateTime;
        foreach (int hours in kGiftBoxExpiryReminderHours)
        {
            // Skips reminders whose moment has passed. With 10 hours left, those for 24 and 72
            // hours are dropped, the one for 6 hours comes in 4 hours and the one for 2 hours in
            // 8. For a box that has already expired, the time left is negative and all are
            // skipped.
            if (timeLeft.TotalHours <= hours) continue;
            var fromNow = timeLeft - TimeSpan.FromHours(hours);
            Schedule(kPlacementIdGiftBox, hours, fromNow, "giftbox");
            Snitch.Log($"Scheduled local notification for gift box in {(int)fromNow.TotalSeconds} seconds.");
        }
    }

    void ScheduleForCrystal(ILootInstance loot)
    {
        var data = new MutableDataContainer();
        data.SetValue(kLootBoxCustomDataBaseID, loot.LootBase.BaseID);
        // With 90.4 seconds remaining this is 90 + 5 = 95, so the reminder for 0 hours comes after
        // 95 seconds and the one for 3 hours after 10,800 + 95 = 10,895.
        double secondsUntilReady = Math.Round(_lootHelper.GetTimerRemainingSeconds(loot)) + LootBoxMarginSeconds;
        foreach (int hours in kLootBoxRemindersHours)
            Schedule(kPlacementIdLootBox, hours, TimeSpan.FromHours(hours) + TimeSpan.FromSeconds(secondsUntilReady), "lootbox", data);
    }

    /// <param name="number">The days or hours of the reminder, which tell it apart from others of the same kind in the analytics.</param>
    void Schedule(string placement, int number, TimeSpan fromNow, string textId, IDataContainer? data = null) =>
        _lns.ScheduleSimpleNotification($"{placement}_{number}", Localize($"notif_{textId}_title"), Localize($"notif_{textId}_msg"), fromNow, data);

    void TryHandleReceivedNotification()
    {
        // Most starts and resumes don't come from a notification and end here.
        if (_lns.GetReceivedLocalNotification() is not { } notification) return;
        var pressedEvent = _analyticsEventFactory.Create(VellAnalyticsEvents.Notifications.EventTypePressed, VellAnalyticsEvents.WithContextParameters);
        pressedEvent.SetParam(VellAnalyticsEvents.Notifications.LocalPlacementID, notification.PlacementId);
        // The base id is reported only for crystals, and left out if the notification carries no
        // data.
        if (notification.PlacementId.Contains(kPlacementIdLootBox) && notification.CustomData?.GetStringValue(kLootBoxCustomDataBaseID) is { } baseID)
            pressedEvent.SetParam(VellAnalyticsEvents.EconParams.InventoryItem.BaseID, baseID);
        pressedEvent.Report();
        // Cleared after the report, so that the next resume doesn't count the same press again.
        _lns.ClearReceivedLocalNotification();
    }

    /// <summary>
    /// The texts of notifications belong to the menu category, so new "notif_" keys must be added
    /// there.
    /// </summary>
    string Localize(string key) => locHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.menu));
}
