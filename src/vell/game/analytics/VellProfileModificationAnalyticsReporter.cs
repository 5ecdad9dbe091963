using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Online;
using Vell.Game.Profile;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Analytics;

/// <summary>Tells each change of the profile as one transaction: what it was for, and each thing that came or went.</summary>
/// <param name="sessionInit">Like the inventory not there yet in the first context, where nothing changes either.</param>
public sealed class VellProfileModificationAnalyticsReporter(
    AnalyticsEventFactory eventFactory, Lazy<PlayerSessionInitResult> sessionInit, Lazy<IReadableInventory> inventory)
    : IWaterfallAdsAnalyticsInterface, IProfileModificationRequesterAnalytics, ITransactionalAnalyticsEventCreator
{
    public void ReportFailedAdWatch(string adPlacementID, string adSource)
    {
        var failed = eventFactory.Create(EconParams.FailedAdWatchEventType, true);
        failed.SetParam(EconParams.AdWatch.AdPlacementID, adPlacementID);
        failed.SetParam(EconParams.AdWatch.SuccessfullyFinished, false);
        failed.SetParam(EconParams.AdWatch.AdSource, adSource);
        failed.Report();
    }

    public void ReportAnalytics(GameProfileModificationRequest request)
    {
        var subEvents = new List<IAnalyticsEvent>();
        foreach (var item in request.Items.EnumerateAll())
            if (TryGenerate(item, request) is { } told) subEvents.Add(told);
        foreach (var opened in request.Items.EnumerateAll<ProfileRequestItemOpenLootBox>())
            if (inventory.Value.GetLoot(opened.InstanceID) is { } box) subEvents.Add(CreateOpenedEvent(opened, box));
        foreach (var item in request.Response!.Items.EnumerateAll())
            if (item.GeneratePostChangeTransactionalAnalytics(this) is { } told) subEvents.Add(told);
        if (subEvents.Count == 0) return;

        var core = eventFactory.Create(EconParams.CoreTransactionEventType, true);
        foreach (var each in subEvents.Append(core))
        {
            each.SetParam(EconParams.TransactionID, GenerateTransactionID(request));
            each.SetParam(EconParams.Reason, request.Reason.ToString());
        }
        core.Report(subEvents);
    }

    public IAnalyticsEvent CreateAnalyticsEventContainer(EconItemType itemType)
    {
        var created = eventFactory.Create(EconParams.SubTransactionEventType, true);
        created.SetParam(EconParams.ItemType, itemType.ToString());
        return created;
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

    IAnalyticsEvent CreateOpenedEvent(ProfileRequestItemOpenLootBox opened, ILootInstance box)
    {
        var created = this.CreateItemEvent(EconItemType.OpenedLootBox, box.LootBase.BaseID, box.InstanceID);
        created.SetParam(EconParams.Time.Seconds, opened.SecondsRemaining);
        return created;
    }
}
