using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public interface IAnalyticsReportingItem
{
    /// <summary>Creates the event to report once the server has accepted this item. Null for most items.</summary>
    IAnalyticsEvent? GenerateTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) => null;
}

/// <summary>One thing that the server is asked to change in the player's profile.</summary>
public interface IGameProfileModRequestItem : IProfileModRequestItem, IAnalyticsReportingItem;
