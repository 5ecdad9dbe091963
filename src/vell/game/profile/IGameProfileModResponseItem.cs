using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public interface IAnalyticsReportingResponseItem
{
    /// <summary>Called on all items of an answer before the first is applied, to keep what will be gone afterwards.</summary>
    void PrepareAnalyticsBeforeApplyingLocalChanges() { }

    /// <summary>Called once all items of the answer are applied.</summary>
    IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) => null;
}

/// <summary>One thing that the server has changed in the player's profile.</summary>
public interface IGameProfileModResponseItem : IProfileResponseItem, IAnalyticsReportingResponseItem
{
    /// <summary>Brings the game's own picture of the profile into line with the server's. Called once.</summary>
    void ApplyLocalChanges();
}
