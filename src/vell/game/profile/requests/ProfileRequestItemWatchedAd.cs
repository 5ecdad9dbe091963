using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>Only analytics hear of it.</summary>
public sealed class ProfileRequestItemWatchedAd(string placementID, string adServerID, bool finishedAd) : IGameProfileModRequestItem
{
    public string PlacementID => placementID;
    public string AdServerID => adServerID;
    public bool SuccessfullyFinishedAd => finishedAd;

    public bool IsValid => !string.IsNullOrEmpty(placementID);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) { }

    public IAnalyticsEvent GenerateTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var watched = creator.CreateAnalyticsEventContainer(EconItemType.WatchedAd);
        watched.SetParam(EconParams.AdWatch.AdPlacementID, placementID);
        watched.SetParam(EconParams.AdWatch.SuccessfullyFinished, finishedAd);
        watched.SetParam(EconParams.AdWatch.AdSource, adServerID);
        return watched;
    }
}
