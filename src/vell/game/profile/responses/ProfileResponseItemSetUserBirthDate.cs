using Kestra.Vantrel.AnalyticsService;
using Vantrel.DateAndTime;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

/// <summary>The age gate reads it from the answer.</summary>
public sealed class ProfileResponseItemSetUserBirthDate : ProfileItemUserBirthDate, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() { }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var created = creator.CreateAnalyticsEventContainer(EconItemType.SetBirthDate);
        created.SetParam("creationdate", DateTimeParser.UTCDateTimeToISO8601DateString(BirthDate));
        return created;
    }
}
