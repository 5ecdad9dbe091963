using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public interface IAnalyticsReportingResponseItem
{
    /// <summary>Called on all items of a response before the first is applied, so that they can remember what will be gone afterwards.</summary>
    void PrepareAnalyticsBeforeApplyingLocalChanges() { }

    /// <summary>Called once all items of the response are applied.</summary>
    IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) => null;
}

/// <summary>One thing that the server has changed in the player's profile.</summary>
public interface IGameProfileModResponseItem : IProfileResponseItem, IAnalyticsReportingResponseItem
{
    /// <summary>Updates the game's copy of the profile to match the server's. Called once.</summary>
    void ApplyLocalChanges();
}
