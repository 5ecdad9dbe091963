/*
 * Applies a reduction of a loot box timer to the inventory and reports it to analytics. The two
 * numbers of the response go separate ways: the total goes to the inventory, the delta to the
 * event. TryParseFrom has to succeed before either is used.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemReduceLootBoxTimer(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaSecondsToReduce { get; private set; }
    public int TotalSecondsReduced { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        if (!container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("deltaSeconds", out int deltaSecondsToReduce)
            || !container.TryGetIntValue("totalSeconds", out int totalSecondsReduced)) return false;
        (InstanceID, DeltaSecondsToReduce, TotalSecondsReduced) = (instanceID, deltaSecondsToReduce, totalSecondsReduced);
        return true;
    }

    /// <summary>
    /// Passes the total, not the delta: with deltaSeconds 60 and totalSeconds 300, the inventory is
    /// given 300.
    /// </summary>
    public void ApplyLocalChanges() => inventory.SetLootTimerSecondsReduced(InstanceID!, TotalSecondsReduced);

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        // The event needs the base ID of the loot, so there is no event if the inventory doesn't
        // have it.
        if (inventory.GetLoot(InstanceID) is not { } crystal) return null;
        var analyticsEvent = creator.CreateItemEvent(EconItemType.ReceivedLootBoxTimerReduce, crystal.LootBase.BaseID, InstanceID);
        analyticsEvent.SetParam(EconParams.Time.Seconds, DeltaSecondsToReduce);
        return analyticsEvent;
    }
}
