using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public interface IAnalyticsReportingItem
{
    /// <summary>What analytics hear of this item once the server has agreed; most say nothing.</summary>
    IAnalyticsEvent? GenerateTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) => null;
}

/// <summary>One thing that the server is asked to change in the player's profile.</summary>
public interface IGameProfileModRequestItem : IProfileModRequestItem, IAnalyticsReportingItem;
