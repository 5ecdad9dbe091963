/*
 * Turns a finished profile request into a core event with sub-events and reports them together.
 * ReportAnalytics collects the sub-events from the request's items, from the loot boxes that it
 * opens and from the items of the response, then marks them all with the same transaction ID and
 * reason. The items build their own events: they receive this reporter as the creator, whose
 * CreateAnalyticsEventContainer supplies an event with the item type already set. Failed ad
 * watches take a separate path and are reported alone, without a transaction.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Online;
using Vell.Game.Profile;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Analytics;

/// <summary>Reports each change of the profile as one transaction: its reason, and each item that was received or spent.</summary>
/// <param name="sessionInit">Lazy, like the inventory, because neither exists while the game starts. The profile doesn't change before they do.</param>
public sealed class VellProfileModificationAnalyticsReporter(
    AnalyticsEventFactory eventFactory, Lazy<PlayerSessionInitResult> sessionInit, Lazy<IReadableInventory> inventory)
    : IWaterfallAdsAnalyticsInterface, IProfileModificationRequesterAnalytics, ITransactionalAnalyticsEventCreator
{
    public void ReportFailedAdWatch(string adPlacementID, string adSource)
    {
        var analyticsEvent = eventFactory.Create(EconParams.FailedAdWatchEventType, VellAnalyticsEvents.WithContextParameters);
        analyticsEvent.SetParam(EconParams.AdWatch.AdPlacementID, adPlacementID);
        analyticsEvent.SetParam(EconParams.AdWatch.SuccessfullyFinished, false);
        analyticsEvent.SetParam(EconParams.AdWatch.AdSource, adSource);
        analyticsEvent.Report();
    }

    /// <summary>
    /// Call this only once the request has its response, because the items of the response are read
    /// too.
    /// </summary>
    public void ReportAnalytics(GameProfileModificationRequest request)
    {
        var subEvents = new List<IAnalyticsEvent>();
        foreach (var item in request.Items.EnumerateAll())
            if (TryGenerate(item, request) is { } subEvent) subEvents.Add(subEvent);
        // The response has been applied already, so a crystal that the same request removes isn't found here and its opening isn't reported.
        foreach (var openedItem in request.Items.EnumerateAll<ProfileRequestItemOpenLootBox>())
            if (inventory.Value.GetLoot(openedItem.InstanceID) is { } crystal) subEvents.Add(CreateOpenedEvent(openedItem, crystal));
        foreach (var item in request.Response!.Items.EnumerateAll())
            if (item.GeneratePostChangeTransactionalAnalytics(this) is { } subEvent) subEvents.Add(subEvent);
        // Without sub-events there is no transaction to describe, so no core event is sent either.
        if (subEvents.Count == 0) return;

        var coreEvent = eventFactory.Create(EconParams.CoreTransactionEventType, VellAnalyticsEvents.WithContextParameters);
        // Append leaves the list itself unchanged: the core event gets the shared parameters here,
        // but isn't among its own children in the report below.
        foreach (var analyticsEvent in subEvents.Append(coreEvent))
        {
            analyticsEvent.SetParam(EconParams.TransactionID, GenerateTransactionID(request));
            analyticsEvent.SetParam(EconParams.Reason, request.Reason.ToString());
        }
        coreEvent.Report(subEvents);
    }

    public IAnalyticsEvent CreateAnalyticsEventContainer(EconItemType itemType)
    {
        var analyticsEvent = eventFactory.Create(EconParams.SubTransactionEventType, VellAnalyticsEvents.WithContextParameters);
        analyticsEvent.SetParam(EconParams.ItemType, itemType.ToString());
        return analyticsEvent;
    }

    /// <summary>
    /// User "abc" and index 7 give "abc-7". The user ID is included because an index alone could
    /// occur for several users.
    /// </summary>
    string GenerateTransactionID(GameProfileModificationRequest request) => $"{sessionInit.Value.UserID}-{request.ModificationIndex}";

    /// <summary>
    /// Returns null both if the item has nothing to report and if it throws. A failing item thus
    /// loses only its own event, and the rest of the transaction is still reported.
    /// </summary>
    IAnalyticsEvent? TryGenerate(IGameProfileModRequestItem item, GameProfileModificationRequest request)
    {
        try
        {
            return item.GenerateTransactionalAnalytics(this);
        }
        catch (Exception exception)
        {
            Snitch.LogError($"Exception caught while generating analytics for request item: {request.Reason}");
            Snitch.LogException(exception);
            return null;
        }
    }

    IAnalyticsEvent CreateOpenedEvent(ProfileRequestItemOpenLootBox openedItem, ILootInstance crystal)
    {
        var analyticsEvent = this.CreateItemEvent(EconItemType.OpenedLootBox, crystal.LootBase.BaseID, crystal.InstanceID);
        // The remaining time comes from the request, while the IDs come from the loot in the
        // inventory.
        analyticsEvent.SetParam(EconParams.Time.Seconds, openedItem.SecondsRemaining);
        return analyticsEvent;
    }
}
