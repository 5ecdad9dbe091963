using Kestra.Vantrel.AnalyticsService;
using Vantrel.DateAndTime;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>There is nothing to apply: the age gate reads the birth date from the response.</summary>
public sealed class ProfileResponseItemSetUserBirthDate : ProfileItemUserBirthDate, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() { }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var analyticsEvent = creator.CreateAnalyticsEventContainer(EconItemType.SetBirthDate);
        // Analytics expects the birth date under this key.
        analyticsEvent.SetParam(EconParams.Time.CreationDate, DateTimeParser.UTCDateTimeToISO8601DateString(BirthDate));
        return analyticsEvent;
    }
}
