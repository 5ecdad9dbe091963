using Kestra.Vantrel.Util;
using Vantrel.Online.CustomItems;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>
/// The challenges that are offered now, with the player's progress. Only the server counts; what it has stored arrives with its answers. After each
/// refresh the groups are new objects.
/// </summary>
public sealed partial class TimedChallengeService : ICustomItemStoreChangeListener
{
    const string Catalogue = "ScriptableObjects/Challenges/RotatingChallenges";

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
        rotation = new(world.Resources.Load<AllChallengesScriptable>(Catalogue));
        foreach (var type in Enum.GetValues<ChallengeType>())
        {
            groups[type] = [];
            progressItems[type] = customItems.Create(type.ToString());
            progressItems[type].AddChangeListener(this);
        }
    }

    /// <summary>After each refresh.</summary>
    public event Action? TimedChallengeUpdated;

    /// <summary>Groups and single challenges, each with a reward that waits.</summary>
    public DiscernibleStruct<int> NbrOfClaimableChallenges { get; } = new();

    DateTime Now => timeService.CurrentGlobalUTCDateTime;

    public List<ITimedChallengeInfo> GetLiveChallenges() => [.. groups[ChallengeType.Live]];
    public List<ITimedChallengeInfo> GetMonthChallenges() => [.. groups[ChallengeType.Monthly]];
    public List<ITimedChallengeInfo> GetWeeklyChallenges() => [.. groups[ChallengeType.Weekly]];
    public List<ITimedChallengeInfo> GetDailyChallenges() => [.. groups[ChallengeType.Daily]];
    public List<ITimedChallengeInfo> GetAllChallenges() =>
        [.. GetLiveChallenges(), .. GetDailyChallenges(), .. GetWeeklyChallenges(), .. GetMonthChallenges()];

    /// <summary>Offers what belongs to the present time.</summary>
    /// <param name="request">Gets what is to be forgotten; the caller sends it.</param>
    public void RefreshChallenges(GameProfileModificationRequest request)
    {
        TryRemoveAllExpired(request);
        foreach (var list in groups.Values) list.Clear();
        foreach (var period in rotation.At(Now))
        {
            if (assets.LoadAssetFromWeakReference<TimedChallengeListScriptable>(period.List) is { } list)
                groups[period.Type] = LoadGroupChallenges(list.TimedChallengeList, "", period.Expiry, period.Type, progressItems[period.Type]);
        }
        foreach (var payload in payloads.OrderedPayloads)
        {
            var bundle = payload.MainBundle;
            // Its time may have ended while the game ran.
            if (!bundle.Meta.IsAvailableAtTime(Now)) continue;
            var expiry = bundle.Meta.GetNextUnavailableTimeUTC(Now) ?? Now + ChallengeRotation.DefaultLiveDuration;
            groups[ChallengeType.Live].AddRange(
                LoadGroupChallenges(bundle.LoadAll<TimedChallengeScriptable>(), "_" + bundle.Name, expiry, ChallengeType.Live, progressItems[ChallengeType.Live]));
        }
        TimedChallengeUpdated?.Invoke();
        NbrOfClaimableChallenges.UpdateValue(CountAllClaimableChallenges());
    }

    /// <returns>Whether there was any.</returns>
    public bool TryRemoveAllExpired(GameProfileModificationRequest request) =>
        progressItems.Values.Count(itemInterface => TryRemoveExpired(request, itemInterface)) > 0;

    /// <inheritdoc cref="TryRemoveAllExpired"/>
    public bool TryRemoveExpired(GameProfileModificationRequest request, GameTypedCustomItemInterface itemInterface)
    {
        // It stays until the server has answered, and the next refresh may come before that.
        var expired = itemInterface.GetAllItems().Where(item => ChallengeRotation.GetExpiry(item.Parameters) < Now && removalsInFlight.Add(item)).ToList();
        foreach (var item in expired)
        {
            expiryReporter.ReportExpired(item);
            itemInterface.RemoveItem(request, item);
            request.ResponsePromise.Always(() => removalsInFlight.Remove(item));
        }
        return expired.Count > 0;
    }

    /// <param name="appendId">Keeps groups of several bundles apart.</param>
    public List<TimedChallengeGroup> LoadGroupChallenges(
        IEnumerable<TimedChallengeScriptable> challengeList, string appendId, DateTime expiry, ChallengeType challengeType,
        GameTypedCustomItemInterface customItemInterface) => [.. challengeList.Select(challenge =>
        {
            string id = challenge.BaseID + appendId;
            var progress = customItemInterface.GetItem(id)?.Parameters;
            return groupFactory.CreateFromTimedChallengeScriptable(challenge, id, expiry, challengeType, progress != null && IsCurrent(progress, expiry) ? progress : null);
        })];

    /// <summary>Hears of every change of the profile before it is sent. The server counts the same things, so nothing is kept here.</summary>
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
        // An answer may come when the next period has begun, with the same challenges anew.
        if (challengeInfoList.FirstOrDefault(group => group.InstanceID == item.InstanceID) is not { } changed
            || !IsCurrent(item.Parameters, (changed as TimedChallengeGroup)?.Expiry ?? DateTime.MaxValue)) return;
        changed.ApplyDataContainer(item.Parameters);
        NbrOfClaimableChallenges.UpdateValue(CountAllClaimableChallenges());
    }

    /// <summary>
    /// What ends a day later than the group was counted with a wrong clock. Less is usual for challenges without an end: for them the server adds 90 days
    /// to the time of each deed, the game to that of its last refresh.
    /// </summary>
    bool IsCurrent(IDataContainer progress, DateTime end) => !progress.ContainsKey(nameof(TimedChallengeServiceKeys.Expiry))
        || ChallengeRotation.GetExpiry(progress) is var expiry && expiry >= Now && expiry - end < TimeSpan.FromDays(1);

    static bool IsClaimable(ITimedChallengeInfo challenge) => challenge.ChallengeCompleted.Current && !challenge.RewardAccepted.Current;
}
