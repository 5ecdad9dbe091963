using Kestra.Vantrel.Util;
using Vantrel.Online.CustomItems;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>
/// The challenges on offer, with the player's progress. Only the server counts progress, and its responses update the
/// challenges. Each refresh creates new groups.
/// </summary>
public sealed partial class TimedChallengeService : ICustomItemStoreChangeListener
{
    const string CataloguePath = "ScriptableObjects/Challenges/RotatingChallenges";

    readonly IAssetRetrievalService assets;
    readonly ITimeService timeService;
    readonly TimedChallengeGroup.Factory groupFactory;
    readonly LiveOpsPayloadCollection payloads;
    readonly RewardRequester rewardRequester;
    readonly ChallengeExpiryReporter expiryReporter;
    readonly ChallengeRotation rotation;
    readonly Dictionary<ChallengeType, List<TimedChallengeGroup>> groups = [];
    readonly Dictionary<ChallengeType, GameTypedCustomItemInterface> progressItems = [];
    readonly HashSet<ICustomItem> removalsInFlight = [];

    public TimedChallengeService(
        World world, IAssetRetrievalService assets, ITimeService timeService, TimedChallengeGroup.Factory groupFactory, LiveOpsPayloadCollection payloads,
        RewardRequester rewardRequester, ChallengeExpiryReporter expiryReporter, GameTypedCustomItemInterfaceFactory customItems)
    {
        (this.assets, this.timeService, this.groupFactory, this.payloads) = (assets, timeService, groupFactory, payloads);
        (this.rewardRequester, this.expiryReporter) = (rewardRequester, expiryReporter);
        rotation = new(world.Resources.Load<AllChallengesScriptable>(CataloguePath));
        foreach (var type in Enum.GetValues<ChallengeType>())
        {
            groups[type] = [];
            progressItems[type] = customItems.Create(type.ToString());
            progressItems[type].AddChangeListener(this);
        }
    }

    /// <summary>Raised after each refresh.</summary>
    public event Action? TimedChallengeUpdated;

    /// <summary>The number of rewards that can be claimed, of groups and of single challenges.</summary>
    public DiscernibleStruct<int> NbrOfClaimableChallenges { get; } = new();

    DateTime Now => timeService.CurrentGlobalUTCDateTime;

    public List<ITimedChallengeInfo> GetLiveChallenges() => [.. groups[ChallengeType.Live]];
    public List<ITimedChallengeInfo> GetMonthChallenges() => [.. groups[ChallengeType.Monthly]];
    public List<ITimedChallengeInfo> GetWeeklyChallenges() => [.. groups[ChallengeType.Weekly]];
    public List<ITimedChallengeInfo> GetDailyChallenges() => [.. groups[ChallengeType.Daily]];
    public List<ITimedChallengeInfo> GetAllChallenges() =>
        [.. GetLiveChallenges(), .. GetDailyChallenges(), .. GetWeeklyChallenges(), .. GetMonthChallenges()];

    /// <summary>Replaces the challenges on offer with those of the current time.</summary>
    /// <param name="request">Receives the removals of expired progress; the caller sends it.</param>
    public void RefreshChallenges(GameProfileModificationRequest request)
    {
        TryRemoveAllExpired(request);
        foreach (var list in groups.Values) list.Clear();
        foreach (var period in rotation.At(Now))
        {
            if (assets.LoadAssetFromWeakReference<TimedChallengeListScriptable>(period.List) is { } list)
                groups[period.Type] = LoadGroupChallenges(list.TimedChallengeList, appendId: "", period.Expiry, period.Type, progressItems[period.Type]);
        }
        foreach (var payload in payloads.OrderedPayloads)
        {
            var bundle = payload.MainBundle;
            // The bundle may have expired while the game was running.
            if (!bundle.Meta.IsAvailableAtTime(Now)) continue;
            var expiry = bundle.Meta.GetNextUnavailableTimeUTC(Now) ?? Now + ChallengeRotation.DefaultLiveDuration;
            groups[ChallengeType.Live].AddRange(
                LoadGroupChallenges(bundle.LoadAll<TimedChallengeScriptable>(), "_" + bundle.Name, expiry, ChallengeType.Live, progressItems[ChallengeType.Live]));
        }
        TimedChallengeUpdated?.Invoke();
        NbrOfClaimableChallenges.UpdateValue(CountAllClaimableChallenges());
    }

    /// <returns>Whether any progress had expired.</returns>
    public bool TryRemoveAllExpired(GameProfileModificationRequest request) =>
        // Count instead of Any, which would stop after the first type with expired progress.
        progressItems.Values.Count(itemInterface => TryRemoveExpired(request, itemInterface)) > 0;

    /// <inheritdoc cref="TryRemoveAllExpired"/>
    public bool TryRemoveExpired(GameProfileModificationRequest request, GameTypedCustomItemInterface itemInterface)
    {
        // Items stay in the store until the server has responded, and the next refresh may come before that: don't remove them twice.
        var expired = itemInterface.GetAllItems().Where(item => ChallengeRotation.GetExpiry(item.Parameters) < Now && removalsInFlight.Add(item)).ToList();
        foreach (var item in expired)
        {
            expiryReporter.ReportExpired(item);
            itemInterface.RemoveItem(request, item);
            request.ResponsePromise.Always(() => removalsInFlight.Remove(item));
        }
        return expired.Count > 0;
    }

    /// <param name="appendId">A suffix that keeps the ids of groups from different bundles apart.</param>
    public List<TimedChallengeGroup> LoadGroupChallenges(
        IEnumerable<TimedChallengeScriptable> challengeList, string appendId, DateTime expiry, ChallengeType challengeType,
        GameTypedCustomItemInterface customItemInterface) => [.. challengeList.Select(challenge =>
        {
            string id = challenge.BaseID + appendId;
            var progress = customItemInterface.GetItem(id)?.Parameters;
            return groupFactory.CreateFromTimedChallengeScriptable(challenge, id, expiry, challengeType, progress != null && IsCurrent(progress, expiry) ? progress : null);
        })];

    /// <summary>Called for every profile change before it is sent. Does nothing, because the server counts the same actions.</summary>
    public void ReportChallengeInfo(GameProfileModificationRequest request, IReadOnlyList<ChallengeInformation> challengeInformations) { }

    public int CountNewChallenges() => groups.Values.Sum(static list => list.Count(static group => !group.Viewed));

    public void SetAllChallengesViewed()
    {
        foreach (var group in groups.Values.SelectMany(static list => list)) group.SetViewed();
    }

    public int CountAllClaimableChallenges() => groups.Values.Sum(CountClaimableChallenge);

    public int CountClaimableChallenge(IEnumerable<ITimedChallengeInfo> challengeList) => challengeList.Sum(challenge =>
        (IsClaimable(challenge) ? 1 : 0) + (challenge is TimedChallengeGroup group ? CountClaimableChallenge(group.SubChallenges) : 0));

    public void ItemCreated(ICustomItem item) => ItemUpdated(item);
    public void ItemUpdated(CustomItemUpdate itemUpdate) => ItemUpdated(itemUpdate.UpdatedItem);
    public void ItemRemoved(ICustomItem item) { }

    public void ItemUpdated(ICustomItem item)
    {
        if (Enum.TryParse<ChallengeType>(item.Type, out var type)) UpdateChallengeList(groups[type], item);
    }

    public void UpdateChallengeList(IReadOnlyList<ITimedChallengeInfo> challengeInfoList, ICustomItem item)
    {
        // The response may arrive after the next period has begun, with new groups under the same ids.
        if (challengeInfoList.FirstOrDefault(group => group.InstanceID == item.InstanceID) is not { } challenge
            || !IsCurrent(item.Parameters, (challenge as TimedChallengeGroup)?.Expiry ?? DateTime.MaxValue)) return;
        challenge.ApplyDataContainer(item.Parameters);
        NbrOfClaimableChallenges.UpdateValue(CountAllClaimableChallenges());
    }

    /// <summary>
    /// Whether stored progress belongs to the group with this end. If it expires a day or more later, it was recorded with a wrong clock. Smaller
    /// differences are normal for challenges without an end: the server adds 90 days to the time of each action, the game to that of its last refresh.
    /// </summary>
    bool IsCurrent(IDataContainer progress, DateTime end) => !progress.ContainsKey(nameof(TimedChallengeServiceKeys.Expiry))
        || ChallengeRotation.GetExpiry(progress) is var expiry && expiry >= Now && expiry - end < TimeSpan.FromDays(1);

    static bool IsClaimable(ITimedChallengeInfo challenge) => challenge.ChallengeCompleted.Current && !challenge.RewardAccepted.Current;
}
