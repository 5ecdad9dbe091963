using Kestra.Vantrel.AnalyticsService;
using Vantrel.DateAndTime;
using Vantrel.Online.CustomItems;
using Vell.Framework.Data;
using Vell.Game.Analytics;
using Vell.Game.Online;
using static Vell.Game.LiveEvents.TimedChallengeServiceKeys;

namespace Vell.Game.LiveEvents;

/// <summary>Reports to analytics how far the player came with expired challenges.</summary>
public sealed class ChallengeExpiryReporter(AnalyticsEventFactory analyticsEventFactory, PlayerSessionInitResult session)
{
    /// <summary>The keys of a group's own progress. All its other keys are the ids of its challenges.</summary>
    static readonly HashSet<string> groupKeys =
    [
        "instanceID", "InstanceID", "type", nameof(ChallengeInstanceID), nameof(TimesCompleted), nameof(Expiry), nameof(RewardAccepted), nameof(GroupViewed),
        nameof(TargetCompletion),
    ];

    public void ReportExpired(ICustomItem item)
    {
        // A new id for each report. It connects the events of the challenges with that of their group.
        string instance = $"{session.UserID}-{item.InstanceID}{Guid.NewGuid()}";
        var progress = item.Parameters;
        var expiryEvent = Create(VellAnalyticsEvents.Challenges.EventTypeChallengeExpire, item.InstanceID, progress);
        expiryEvent.SetParam(VellAnalyticsEvents.Challenges.ChallengeType, item.Type);
        expiryEvent.SetParam(VellAnalyticsEvents.Challenges.ExpiryDate, DateTimeParser.DateTimeToDDNADateString(ChallengeRotation.GetExpiry(progress)));
        expiryEvent.Report(GetAllSubchallengeIDsFromDataContainer(progress).ConvertAll(id =>
            Create(VellAnalyticsEvents.Challenges.EventTypeSubChallenge, id, progress.GetDataContainerValue(id) ?? new MutableDataContainer())));

        IAnalyticsEvent Create(string name, string id, IDataContainer state)
        {
            var analyticsEvent = analyticsEventFactory.Create(name, VellAnalyticsEvents.WithContextParameters);
            // An id in the group's progress would replace the ids of all its events, but neither the game nor its server stores one.
            analyticsEvent.SetParam(VellAnalyticsEvents.Challenges.ChallengeID, progress.GetStringValue(nameof(ChallengeInstanceID), id)!);
            analyticsEvent.SetParam(VellAnalyticsEvents.Challenges.ChallengeInstanceID, instance);
            analyticsEvent.SetParam(VellAnalyticsEvents.Challenges.RewardAccepted, state.GetBoolValue(nameof(RewardAccepted)));
            int target = state.GetIntValue(nameof(TargetCompletion));
            analyticsEvent.SetParam(VellAnalyticsEvents.Challenges.CompletionPercentage, target == 0 ? 0 : state.GetIntValue(nameof(TimesCompleted)) / (float)target);
            return analyticsEvent;
        }
    }

    public static List<string> GetAllSubchallengeIDsFromDataContainer(IDataContainer dataContainer) =>
        [.. dataContainer.GetKeys().Where(static key => !groupKeys.Contains(key))];
}
