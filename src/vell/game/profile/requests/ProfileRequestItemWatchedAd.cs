/*
 * Records that an ad was shown and whether it was watched to the end. It can be part of a request
 * like the other items, but its serializer writes nothing; GenerateTransactionalAnalytics turns
 * its values into a WatchedAd event instead.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>Only analytics uses this item. It isn't sent to the server.</summary>
public sealed class ProfileRequestItemWatchedAd(string placementID, string adServerID, bool finishedAd) : IGameProfileModRequestItem
{
    public string PlacementID => placementID;
    public string AdServerID => adServerID;
    public bool SuccessfullyFinishedAd => finishedAd;

    /// <summary>
    /// An ad that wasn't finished is valid too, since the event reports that.
    /// </summary>
    public bool IsValid => !string.IsNullOrEmpty(placementID);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) { }

    public IAnalyticsEvent GenerateTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var analyticsEvent = creator.CreateAnalyticsEventContainer(EconItemType.WatchedAd);
        analyticsEvent.SetParam(EconParams.AdWatch.AdPlacementID, placementID);
        analyticsEvent.SetParam(EconParams.AdWatch.SuccessfullyFinished, finishedAd);
        analyticsEvent.SetParam(EconParams.AdWatch.AdSource, adServerID);
        return analyticsEvent;
    }
}
