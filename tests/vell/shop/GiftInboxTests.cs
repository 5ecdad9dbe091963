/*
 * Checks when scheduled and birthday gifts can be claimed and what is sent to the server for them.
 * Each test starts from a profile whose JSON holds earlier claims or a birth date, builds an inbox
 * on it with CreateInbox, and may move the profile's clock. The inbox must follow that clock while
 * it exists.
 */
using Vell.Game.Shop;
using Vell.Game.Tutorial;
using Vell.Tests.Profile;

namespace Vell.Tests.Shop;

public class GiftInboxTests
{
    [Fact]
    public void A_gift_can_be_claimed_only_once_and_stays_remembered_while_it_is_not_offered()
    {
        using var profile = new TestProfile("""
            { "customDataStore": { "claimedGiftBoxes": { "claimed_sched_gbs": [{ "id": "GONE" }, { "id": "old" }, { "id": "absent" }] } } }
            """);
        // "gone" and "old" were claimed before, "old" and "late" have expired, and "absent" isn't offered at the moment. Letter case doesn't matter.
        var now = profile.Time.Now;
        var inbox = CreateInbox(profile, CreateGift("gone"), CreateGift("old", now.AddMinutes(-1)), CreateGift("late", now.AddMinutes(-1)), CreateGift("first"), CreateGift("second"));
        Assert.Equal(["first", "second"], inbox.GetAvailableGiftBoxes().Select(box => box.GiftID));

        inbox.ClaimGiftBox("first");
        Assert.True(inbox.HasClaimedGiftBox("first"));
        // A second claim, a claim from an earlier session in other letter case, an expired gift
        // and an unknown one are all rejected. None of them sends anything, as the two requests
        // below show.
        foreach (string id in new[] { "first", "gone", "late", "unknown" }) Assert.True(inbox.ClaimGiftBox(id).IsRejected());
        inbox.ClaimAllGiftBoxes();

        // Each claim stores the complete list, without gifts that have expired.
        const string coins = "'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':5}]", claimedGifts = "{'id':'GONE'},{'id':'absent'},{'id':'first'}";
        // "old" has expired and is dropped from the list. "absent" stays, as it could be offered
        // again, and "GONE" keeps its stored spelling. The second request comes from
        // ClaimAllGiftBoxes, for which only "second" was left.
        Assert.Equal(
            [$"ClaimGiftBox {{{coins},'setKeyValues':[{{'claimedGiftBoxes':{{'claimed_sched_gbs':[{claimedGifts}]}}}}]}}",
             $"ClaimGiftBox {{{coins},'setKeyValues':[{{'claimedGiftBoxes':{{'claimed_sched_gbs':[{claimedGifts},{{'id':'second'}}]}}}}]}}"], profile.TakeSentChanges());
    }

    [Fact]
    public void A_daily_gift_can_be_claimed_again_after_midnight()
    {
        // Claimed today: the test's clock stands at 10 o'clock on 17 May 2030.
        using var profile = new TestProfile("""
            { "customDataStore": { "claimedGiftBoxes": { "claimed_sched_gbs": [{ "id": "daily", "date": "2030-05-17T00:01:00.000Z" }] } } }
            """);
        var inbox = CreateInbox(profile, CreateGift("daily", mode: GiftBoxClaimMode.OnceDaily));
        Assert.Empty(inbox.GetAvailableGiftBoxes());
        // The first moment of the next day is enough, although less than 24 hours have passed
        // since the claim.
        profile.Time.Now = new(2030, 5, 18, 0, 0, 0, DateTimeKind.Utc);
        Assert.Single(inbox.GetAvailableGiftBoxes());
    }

    /// <summary>The test's clock stands at 17 May 2030.</summary>
    [Theory]
    [InlineData("2001-05-17", "birthday17-05-2030")]
    [InlineData("2001-05-11", "birthday11-05-2030")]
    [InlineData("2001-05-09", null)]
    [InlineData("2001-05-18", null)]
    public void A_birthday_gift_is_available_for_a_week(string birth, string? gift)
    {
        using var profile = new TestProfile($$"""{ "birthDate": { "date": "{{birth}}T00:00:00.000Z" } }""");
        // A birthday on the 11th was six days ago and still counts. The 9th is eight days ago and
        // the 18th is tomorrow, so both give null. More than one gift would make the test fail.
        Assert.Equal(gift, CreateInbox(profile).GetAvailableGiftBoxes().SingleOrDefault()?.GiftID);
    }

    [Theory]
    [InlineData("2004-02-29", "2030-03-01", "birthday28-02-2030")]
    [InlineData("2004-12-29", "2030-01-02", "birthday29-12-2029")]
    public void A_birthday_gift_stays_available_across_the_end_of_February_and_of_the_year(string birth, string today, string gift)
    {
        using var profile = new TestProfile($$"""{ "birthDate": { "date": "{{birth}}T00:00:00.000Z" } }""");
        // The Z marks the date as UTC. Parsing converts it to local time, so it is converted back
        // to get midnight UTC in any time zone.
        profile.Time.Now = DateTime.Parse(today + "Z").ToUniversalTime();
        // 2030 has no 29 February, so the birthday falls on the 28th. In the other case the gift's
        // name has the year of the birthday, 2029, and not that of the current day.
        Assert.Equal(gift, CreateInbox(profile).GetAvailableGiftBoxes().Single().GiftID);
    }

    [Fact]
    public void A_birthday_that_begins_while_the_game_is_running_brings_its_gift_too()
    {
        using var profile = new TestProfile("""{ "birthDate": { "date": "2001-05-18T00:00:00.000Z" } }""");
        var inbox = CreateInbox(profile);
        Assert.Empty(inbox.GetAvailableGiftBoxes());
        profile.Time.Now = new(2030, 5, 18, 0, 0, 0, DateTimeKind.Utc);
        // The gift is claimed without asking for the available ones again, so claiming must itself
        // notice the new day.
        inbox.ClaimAllGiftBoxes();
        Assert.True(inbox.HasClaimedGiftBox("birthday18-05-2030"));
    }

    /// <summary>
    /// Can be called without boxes, and then a birthday gift is the only one possible. The bindings
    /// come first because the container creates the inbox from them.
    /// </summary>
    static VellGiftInbox CreateInbox(TestProfile profile, params IGiftBox[] boxes)
    {
        profile.Container.Bind<TutorialTracker>().ToNewComponentOnNewObject().Single();
        profile.Container.Bind<VellScheduledGiftBoxDatabase>().ToInstance(new(boxes, profile.Time));
        return profile.Container.Instantiator.Create<VellGiftInbox>();
    }

    /// <summary>
    /// Each gift contains 5 coins, which appear as deltaAmount in the sent changes. Without an
    /// expiry the gift gets no schedule and doesn't run out.
    /// </summary>
    static ScheduledGiftBox CreateGift(string id, DateTime? expiry = null, GiftBoxClaimMode mode = GiftBoxClaimMode.Once) => new(
        new()
        {
            GiftID = id,
            ClaimMode = mode,
            _fixedRewards = new() { CurrencyRewards = [new(CurrencyType.BasicCurrency, 5)] },
        }, expiry is { } time ? new(time) : null);
}
