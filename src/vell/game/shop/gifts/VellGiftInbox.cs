using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vantrel.DateAndTime;
using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.Game.Shop;

/// <summary>Provides the gifts that the player can claim. The profile remembers those that were claimed.</summary>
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

    // Claims whose requests are still pending. The profile's store contains them only after the server's response.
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

    /// <summary>Raised when a claim has ended, whether it succeeded or not.</summary>
    public event Action? onGiftClaimed;

    /// <summary>The birthday may begin while the game is open. Once the gift has been created, it stays until the game is closed.</summary>
    BirthdayGiftBox? BirthdayBox => field ??= CreateBirthdayBox();

    DateTime Now => timeService.CurrentGlobalUTCDateTime;

    /// <summary>Returns the gifts that can be claimed now. There are none while the tutorial asks something of the player.</summary>
    public List<IGiftBox> GetAvailableGiftBoxes() => tutorialTracker.IsIdle ? [.. GetUnclaimed()] : [];

    /// <summary>Also false if the id is unknown.</summary>
    public bool HasClaimedGiftBox(string giftID) =>
        (database.GetGiftBox(giftID) ?? (BirthdayBox?.GiftID == giftID ? BirthdayBox : null)) is { } box && IsClaimed(box, RetrieveClaimedGiftBoxes());

    /// <summary>Whether a gift from live content was claimed. Always false for the birthday gift.</summary>
    public bool HasClaimedScheduledGiftBox(string giftID) => database.GetGiftBox(giftID) is { } box && IsClaimed(box, RetrieveClaimedGiftBoxes());

    /// <summary>Rejected at once if the gift doesn't exist, has expired, or was claimed already.</summary>
    public IPromise<GameProfileModificationResponse> ClaimGiftBox(string giftID) => Claim([.. GetUnclaimed().Where(box => box.GiftID == giftID)]);

    /// <summary>Rejected at once if there is nothing to claim.</summary>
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
            refused.Reject(new("The gift has expired, or has been claimed already"));
            return refused;
        }
        var claims = boxes.ConvertAll(box => new ClaimedGiftBox(box.GiftID, box.ClaimMode == GiftBoxClaimMode.OnceDaily ? Now : null));
        claimsInFlight.AddRange(claims);
        var request = requestFactory.Create(ProfileModificationReason.ClaimGiftBox);
        rewardRequester.RequestFromRewardInfo(request, boxes.Select(box => box.FixedRewards), lotteryRewards: null);
        request.AddItem(new ProfileRequestItemSetKeyValue(VellKeyValueKeys.GiftBoxIDsClaimed, new(GenerateKeyValueData())));
        return profileInterface.SendCustomRequest(request).Always(() =>
        {
            claimsInFlight.RemoveAll(claims.Contains);
            onGiftClaimed?.Invoke();
        });
    }

    /// <summary>Leaves out only claims of expired gifts. Gifts that are missing now may come back with their live content.</summary>
    MutableDataContainer GenerateKeyValueData()
    {
        var keptClaims = RetrieveClaimedGiftBoxes().Where(claim => database.GetGiftBox(claim.GiftID)?.Expiry is not { } expiry || expiry.Time >= Now);
        var data = new MutableDataContainer();
        data.SetValue(kKeyClaimedScheduledGiftBoxList, keptClaims.Select(claim =>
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
        // A pending claim replaces a stored one, which for daily gifts is that of an earlier day.
        claims.RemoveAll(storedClaim => claimsInFlight.Exists(claim => claim.IsFor(storedClaim.GiftID)));
        claims.AddRange(claimsInFlight);
        return claims;
    }

    bool IsClaimed(IGiftBox box, List<ClaimedGiftBox> claims) => claims.Exists(claim => claim.IsFor(box.GiftID)
        && (box.ClaimMode == GiftBoxClaimMode.Once || claim.ClaimedDate?.Date == Now.Date));

    /// <summary>Creates the gift for the birthday, which is available for a week from that day on. Null at other times.</summary>
    BirthdayGiftBox? CreateBirthdayBox()
    {
        if (ageGate.BirthDate is not { } birth || birthdayRewards == null) return null;
        // In a year without a 29th of February, this returns the 28th.
        var birthday = birth.Date.AddYears(Now.Year - birth.Year);
        // The gift for a birthday at the end of December is available into the new year.
        if (Now < birthday) birthday = birth.Date.AddYears(Now.Year - 1 - birth.Year);
        var end = birthday.AddDays(BirthdayDays);
        return Now >= birthday && Now <= end
            ? new("birthday" + birthday.ToString("dd-MM-yyyy", CultureInfo.InvariantCulture), birthdayRewards, new(end)) : null;
    }

    /// <param name="ClaimedDate">Only set for gifts that can be claimed once a day.</param>
    sealed record ClaimedGiftBox(string GiftID, DateTime? ClaimedDate)
    {
        public bool IsFor(string giftID) => GiftID.Equals(giftID, StringComparison.OrdinalIgnoreCase);
    }
}
