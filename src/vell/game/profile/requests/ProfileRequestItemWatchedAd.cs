using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Game.Analytics;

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
        watched.SetParam("adplacementid", placementID);
        watched.SetParam("finishedad", finishedAd);
        watched.SetParam("adSource", adServerID);
        return watched;
    }
}
