using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vantrel.DateAndTime;
using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.Game.Shop;

/// <summary>The presents that the player can take. What was taken is remembered in the profile.</summary>
public sealed class VellGiftInbox
{
    public const string kKeyClaimedScheduledGiftBoxList = "claimed_sched_gbs", kKeyGiftBoxID = "id", kKeyClaimedDate = "date";

    const int BirthdayDays = 7;

    readonly GameProfileRequestFactory requestFactory;
    readonly VellScheduledGiftBoxDatabase database;
    readonly IProfileRequestSender profileInterface;
    readonly RewardRequester rewardRequester;
    readonly IProfileKeyValueStore keyValueStore;
    readonly ITimeService timeService;
    readonly TutorialTracker tutorialTracker;
    readonly AgeGateProfileInterface ageGate;
    readonly IFixedRewards? birthdayRewards;

    // The store knows them only when the server has answered.
    readonly List<ClaimedGiftBox> claimsInFlight = [];

    public VellGiftInbox(
        GameProfileRequestFactory requestFactory, VellScheduledGiftBoxDatabase database, IProfileRequestSender profileInterface,
        RewardRequester rewardRequester, IProfileKeyValueStore keyValueStore, ITimeService timeService, TutorialTracker tutorialTracker,
        AgeGateProfileInterface ageGate, GameConstantsScriptable gameConstants)
    {
        (this.requestFactory, this.database, this.profileInterface) = (requestFactory, database, profileInterface);
        (this.rewardRequester, this.keyValueStore) = (rewardRequester, keyValueStore);
        (this.timeService, this.tutorialTracker) = (timeService, tutorialTracker);
        (this.ageGate, birthdayRewards) = (ageGate, gameConstants.EconomyScriptable.BirthdayRewards);
    }

    /// <summary>A claim is over, whether it succeeded or not.</summary>
    public event Action? onGiftClaimed;

    /// <summary>It may begin while the game is open; from then on it stays for the run.</summary>
    BirthdayGiftBox? BirthdayBox => field ??= CreateBirthdayBox();

    DateTime Now => timeService.CurrentGlobalUTCDateTime;

    /// <summary>What can be taken now; nothing before the tutorial is done.</summary>
    public List<IGiftBox> GetAvailableGiftBoxes() => tutorialTracker.IsIdle ? [.. GetUnclaimed()] : [];

    /// <summary>False for an unknown present.</summary>
    public bool HasClaimedGiftBox(string giftID) =>
        (database.GetGiftBox(giftID) ?? (BirthdayBox?.GiftID == giftID ? BirthdayBox : null)) is { } box && IsClaimed(box, RetrieveClaimedGiftBoxes());

    /// <summary>The same for what the calendar gives, without the birthday.</summary>
    public bool HasClaimedScheduledGiftBox(string giftID) => database.GetGiftBox(giftID) is { } box && IsClaimed(box, RetrieveClaimedGiftBoxes());

    /// <summary>Rejected at once when there is no such present (any more) or the player has had it.</summary>
    public IPromise<GameProfileModificationResponse> ClaimGiftBox(string giftID) => Claim([.. GetUnclaimed().Where(box => box.GiftID == giftID)]);

    /// <summary>Rejected at once when there is nothing to take.</summary>
    public IPromise<GameProfileModificationResponse> ClaimAllGiftBoxes() => Claim(GetAvailableGiftBoxes());

    IEnumerable<IGiftBox> GetUnclaimed()
    {
        var claims = RetrieveClaimedGiftBoxes();
        var all = database.AllAvailableGiftBoxes;
        if (BirthdayBox is { } birthday) all = all.Append(birthday);
        return all.Where(box => !IsClaimed(box, claims));
    }

    IPromise<GameProfileModificationResponse> Claim(List<IGiftBox> boxes)
    {
        if (boxes.Count == 0)
        {
            var refused = new Deferred<GameProfileModificationResponse>();
            refused.Reject(new("There is no such gift"));
            return refused;
        }
        var claims = boxes.ConvertAll(box => new ClaimedGiftBox(box.GiftID, box.ClaimMode == GiftBoxClaimMode.OnceDaily ? Now : null));
        claimsInFlight.AddRange(claims);
        var request = requestFactory.Create(ProfileModificationReason.ClaimGiftBox);
        rewardRequester.RequestFromRewardInfo(request, boxes.Select(box => box.FixedRewards), null);
        request.AddItem(new ProfileRequestItemSetKeyValue(VellKeyValueKeys.GiftBoxIDsClaimed, new(GenerateKeyValueData())));
        return profileInterface.SendCustomRequest(request).Always(() =>
        {
            claimsInFlight.RemoveAll(claims.Contains);
            onGiftClaimed?.Invoke();
        });
    }

    /// <summary>Forgets only presents whose time is over: others may come back with their content.</summary>
    MutableDataContainer GenerateKeyValueData()
    {
        var remembered = RetrieveClaimedGiftBoxes().Where(claim => database.GetGiftBox(claim.GiftID)?.Expiry is not { } expiry || expiry.Time >= Now);
        var data = new MutableDataContainer();
        data.SetValue(kKeyClaimedScheduledGiftBoxList, remembered.Select(claim =>
        {
            IMutableDataContainer entry = new MutableDataContainer();
            entry.SetValue(kKeyGiftBoxID, claim.GiftID);
            if (claim.ClaimedDate is { } date) entry.SetValue(kKeyClaimedDate, DateTimeParser.UTCDateTimeToISO8601DateString(date));
            return entry;
        }).ToList());
        return data;
    }

    List<ClaimedGiftBox> RetrieveClaimedGiftBoxes()
    {
        var claims = new List<ClaimedGiftBox>();
        var entries = keyValueStore.GetDataContainerValue(VellKeyValueKeys.GiftBoxIDsClaimed)?.GetDataContainerListValue(kKeyClaimedScheduledGiftBoxList);
        foreach (var entry in entries ?? [])
        {
            if (!entry.TryGetStringValue(kKeyGiftBoxID, out string? id)) continue;
            bool hasDate = entry.TryGetStringValue(kKeyClaimedDate, out string? text);
            bool isDate = DateTimeParser.TryParseISO8601DateStringUTC(text, out var date);
            if (hasDate && !isDate) Snitch.LogError("Failed to parse ISO-8601 datetime: " + text);
            claims.Add(new(id, isDate ? date : null));
        }
        claims.RemoveAll(old => claimsInFlight.Exists(claim => claim.IsFor(old.GiftID)));
        claims.AddRange(claimsInFlight);
        return claims;
    }

    bool IsClaimed(IGiftBox box, List<ClaimedGiftBox> claims) => claims.Exists(claim => claim.IsFor(box.GiftID)
        && (box.ClaimMode == GiftBoxClaimMode.Once || claim.ClaimedDate?.Date == Now.Date));

    /// <summary>For a week from the last birthday on.</summary>
    BirthdayGiftBox? CreateBirthdayBox()
    {
        if (ageGate.BirthDate is not { } birth || birthdayRewards == null) return null;
        // In a year without the 29th of February it is the 28th.
        var birthday = birth.Date.AddYears(Now.Year - birth.Year);
        // One at the end of December is celebrated into the new year.
        if (Now < birthday) birthday = birth.Date.AddYears(Now.Year - 1 - birth.Year);
        var end = birthday.AddDays(BirthdayDays);
        return Now >= birthday && Now <= end
            ? new("birthday" + birthday.ToString("dd-MM-yyyy", CultureInfo.InvariantCulture), birthdayRewards, new(end)) : null;
    }

    /// <param name="ClaimedDate">Only of presents that come every day.</param>
    sealed record ClaimedGiftBox(string GiftID, DateTime? ClaimedDate)
    {
        public bool IsFor(string giftID) => GiftID.Equals(giftID, StringComparison.OrdinalIgnoreCase);
    }
}
