using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Online;
using Vell.Game.Profile;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Analytics;

/// <summary>Reports each change of the profile as one transaction: its reason, and each item that was received or spent.</summary>
/// <param name="sessionInit">Lazy, like the inventory, because neither exists yet in the first context. The profile doesn't change there.</param>
public sealed class VellProfileModificationAnalyticsReporter(
    AnalyticsEventFactory eventFactory, Lazy<PlayerSessionInitResult> sessionInit, Lazy<IReadableInventory> inventory)
    : IWaterfallAdsAnalyticsInterface, IProfileModificationRequesterAnalytics, ITransactionalAnalyticsEventCreator
{
    public void ReportFailedAdWatch(string adPlacementID, string adSource)
    {
        var analyticsEvent = eventFactory.Create(EconParams.FailedAdWatchEventType, true);
        analyticsEvent.SetParam(EconParams.AdWatch.AdPlacementID, adPlacementID);
        analyticsEvent.SetParam(EconParams.AdWatch.SuccessfullyFinished, false);
        analyticsEvent.SetParam(EconParams.AdWatch.AdSource, adSource);
        analyticsEvent.Report();
    }

    public void ReportAnalytics(GameProfileModificationRequest request)
    {
        var subEvents = new List<IAnalyticsEvent>();
        foreach (var item in request.Items.EnumerateAll())
            if (TryGenerate(item, request) is { } subEvent) subEvents.Add(subEvent);
        foreach (var openedItem in request.Items.EnumerateAll<ProfileRequestItemOpenLootBox>())
            if (inventory.Value.GetLoot(openedItem.InstanceID) is { } box) subEvents.Add(CreateOpenedEvent(openedItem, box));
        foreach (var item in request.Response!.Items.EnumerateAll())
            if (item.GeneratePostChangeTransactionalAnalytics(this) is { } subEvent) subEvents.Add(subEvent);
        if (subEvents.Count == 0) return;

        var coreEvent = eventFactory.Create(EconParams.CoreTransactionEventType, true);
        foreach (var analyticsEvent in subEvents.Append(coreEvent))
        {
            analyticsEvent.SetParam(EconParams.TransactionID, GenerateTransactionID(request));
            analyticsEvent.SetParam(EconParams.Reason, request.Reason.ToString());
        }
        coreEvent.Report(subEvents);
    }

    public IAnalyticsEvent CreateAnalyticsEventContainer(EconItemType itemType)
    {
        var analyticsEvent = eventFactory.Create(EconParams.SubTransactionEventType, true);
        analyticsEvent.SetParam(EconParams.ItemType, itemType.ToString());
        return analyticsEvent;
    }

    string GenerateTransactionID(GameProfileModificationRequest request) => $"{sessionInit.Value.UserID}-{request.ModificationIndex}";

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

    IAnalyticsEvent CreateOpenedEvent(ProfileRequestItemOpenLootBox openedItem, ILootInstance box)
    {
        var analyticsEvent = this.CreateItemEvent(EconItemType.OpenedLootBox, box.LootBase.BaseID, box.InstanceID);
        analyticsEvent.SetParam(EconParams.Time.Seconds, openedItem.SecondsRemaining);
        return analyticsEvent;
    }
}
