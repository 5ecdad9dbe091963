using Kestra.Vantrel.AnalyticsService;
using Vantrel.DateAndTime;
using Vantrel.Online.CustomItems;
using Vell.Framework.Data;
using Vell.Game.Analytics;
using Vell.Game.Online;
using static Vell.Game.LiveEvents.TimedChallengeServiceKeys;

namespace Vell.Game.LiveEvents;

/// <summary>Tells analytics how far the player came with challenges that are over.</summary>
public sealed class ChallengeExpiryReporter(AnalyticsEventFactory analyticsEventFactory, PlayerSessionInitResult session)
{
    static readonly HashSet<string> ownKeys =
    [
        "instanceID", "InstanceID", "type", nameof(ChallengeInstanceID), nameof(TimesCompleted), nameof(Expiry), nameof(RewardAccepted), nameof(GroupViewed),
        nameof(TargetCompletion),
    ];

    public void ReportExpired(ICustomItem item)
    {
        string instance = $"{session.UserID}-{item.InstanceID}{Guid.NewGuid()}";
        var progress = item.Parameters;
        var expired = Create(VellAnalyticsEvents.Challenges.EventTypeChallengeExpire, item.InstanceID, progress);
        expired.SetParam(VellAnalyticsEvents.Challenges.ChallengeType, item.Type);
        expired.SetParam(VellAnalyticsEvents.Challenges.ExpiryDate, DateTimeParser.DateTimeToDDNADateString(ChallengeRotation.GetExpiry(progress)));
        expired.Report(GetAllSubchallengeIDsFromDataContainer(progress).ConvertAll(id =>
            Create(VellAnalyticsEvents.Challenges.EventTypeSubChallenge, id, progress.GetDataContainerValue(id) ?? new MutableDataContainer())));

        IAnalyticsEvent Create(string name, string id, IDataContainer state)
        {
            var made = analyticsEventFactory.Create(name, true);
            made.SetParam(VellAnalyticsEvents.Challenges.ChallengeID, progress.GetStringValue(nameof(ChallengeInstanceID), id)!);
            made.SetParam(VellAnalyticsEvents.Challenges.ChallengeInstanceID, instance);
            made.SetParam(VellAnalyticsEvents.Challenges.RewardAccepted, state.GetBoolValue(nameof(RewardAccepted)));
            int target = state.GetIntValue(nameof(TargetCompletion));
            made.SetParam(VellAnalyticsEvents.Challenges.CompletionPercentage, target == 0 ? 0 : state.GetIntValue(nameof(TimesCompleted)) / (float)target);
            return made;
        }
    }

    public static List<string> GetAllSubchallengeIDsFromDataContainer(IDataContainer dataContainer) =>
        [.. dataContainer.GetKeys().Where(static key => !ownKeys.Contains(key))];
}
