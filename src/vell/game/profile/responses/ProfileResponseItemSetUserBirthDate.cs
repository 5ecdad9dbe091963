using Kestra.Vantrel.AnalyticsService;
using Vantrel.DateAndTime;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>The age gate reads it from the answer.</summary>
public sealed class ProfileResponseItemSetUserBirthDate : ProfileItemUserBirthDate, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() { }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var created = creator.CreateAnalyticsEventContainer(EconItemType.SetBirthDate);
        created.SetParam(EconParams.Time.CreationDate, DateTimeParser.UTCDateTimeToISO8601DateString(BirthDate));
        return created;
    }
}
