using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Tests.Profile;

namespace Vell.Tests.LiveEvents;

public sealed class TimedChallengeServiceTests : IDisposable
{
    readonly TestProfile profile = new();
    readonly TimedChallengeService challenges;

    public TimedChallengeServiceTests()
    {
        challenges = profile.Get<TimedChallengeService>();
        profile.Time.Now = new(2030, 1, 1, 10, 0, 0, DateTimeKind.Utc);
    }

    public void Dispose() => profile.Dispose();

    [Fact]
    public void Expired_challenges_and_those_without_an_end_are_removed_and_reported_to_analytics()
    {
        // Today is 2030-01-01.
        Store("Weekly", "old", "2029-12-31", "'TimesCompleted':1,'TargetCompletion':2,'a_slot0':{'TimesCompleted':3,'TargetCompletion':4,'RewardAccepted':true}");
        Store("Daily", "endless", null, "");
        Store("Live", "new", "2030-01-02", "");
        Refresh();
        // Refreshes again before the server has responded, which must not remove them twice.
        Refresh();

        Assert.Equal(
            ["Challenge {'removedCustomItem':[{'type':'Daily','instanceID':'endless'},{'type':'Weekly','instanceID':'old'}]}"], profile.TakeSentChanges());
        // One event for "endless", one for "old", and one for the sub-challenge of "old".
        Assert.Equal(3, profile.Events.Count);
        string[] expectedParts = ["challengeExpire challengeid=old", "challengetype=Weekly", "completionpercentage=0.5", "rewardaccepted=False", "expirydate=2029-12-31 00:00:00.000"];
        Assert.All(expectedParts, part => Assert.Contains(part, profile.Events[1]));
        // The instance ID consists of the player's ID (ME), the ID of the group and a new GUID.
        Assert.Matches("^subChallenge challengeid=a_slot0 challengeinstanceid=ME-old[0-9a-f-]{36} rewardaccepted=True completionpercentage=0.75$", profile.Events[2]);
    }

    [Fact]
    public void A_challenge_reward_is_requested_once_and_accepted_only_after_the_servers_response()
    {
        // A group of challenges of which the first is completed.
        var group = GetDailyChallenges();
        Store("Daily", group.InstanceID, "2030-01-02", WriteProgress(isRewardAccepted: false));
        Refresh();
        group = GetDailyChallenges();
        Assert.Equal(1, challenges.NbrOfClaimableChallenges.Current);
        Assert.Equal(1, group.TimesCompleted.Current);
        profile.TakeSentChanges();

        var acceptance = new TimedChallengeRewardsAcceptanceInfo();
        acceptance.AddNew(group.InstanceID, new() { SubIDsToAccept = [group.SubChallenges[0].InstanceID] });
        var firstRequest = profile.Facade.ApplySpecificChallengeReward(ProfileModificationReason.Challenge, acceptance, ChallengeType.Daily);
        Assert.True(profile.Facade.ApplySpecificChallengeReward(ProfileModificationReason.Challenge, acceptance, ChallengeType.Daily).IsRejected());
        Assert.True(profile.Facade.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge).IsRejected());
        Assert.Contains("'updatedCustomItem':[{'type':'Daily'", Assert.Single(profile.TakeSentChanges()));
        Assert.False(group.SubChallenges[0].RewardAccepted.Current);

        string updatedItem = CreateItem("Daily", group.InstanceID, "2030-01-02", WriteProgress(isRewardAccepted: true)).ToJSON()!;
        profile.Respond(changeNumber: 1, $$"""{"updatedCustomItem":[{"type":"Daily","instanceID":"{{group.InstanceID}}","updatedItem":{{updatedItem}}}]}""");
        profile.Step();
        Assert.True(firstRequest.IsResolved());
        Assert.True(group.SubChallenges[0].RewardAccepted.Current);
        Assert.Equal(0, challenges.NbrOfClaimableChallenges.Current);

        string WriteProgress(bool isRewardAccepted) =>
            $"'{group.SubChallenges[0].InstanceID}':{{'TimesCompleted':99,'TargetCompletion':1,'RewardAccepted':{(isRewardAccepted ? "true" : "false")}}}";
    }

    [Fact]
    public void Last_months_challenge_progress_does_not_count_for_the_same_challenge_this_month()
    {
        Refresh();
        // The progress of a month expires on the first day of the next one.
        Store("Monthly", "monthly_light", "2030-01-01", "'RewardAccepted':true");
        Assert.False(challenges.GetMonthChallenges()[0].RewardAccepted.Current);
        Store("Monthly", "monthly_light", "2030-02-01", "'RewardAccepted':true");
        Assert.True(challenges.GetMonthChallenges()[0].RewardAccepted.Current);
    }

    [Fact]
    public void Progress_of_an_endless_challenge_counts_although_its_stored_expiry_differs_by_hours()
    {
        // A challenge without an end gets one in 90 days, counted by the server from another time than by the game.
        var expiry = profile.Time.Now.AddDays(90);
        Store("Live", "monthly_light_always", $"{expiry.AddHours(12):s}", "'RewardAccepted':true");
        var group = challenges.LoadGroupChallenges(
            [World.Current.Resources.Load<TimedChallengeScriptable>("ScriptableObjects/Challenges/MonthlyLight")], "_always", expiry,
            ChallengeType.Live, profile.Get<GameTypedCustomItemInterfaceFactory>().Create("Live"))[0];
        Assert.True(group.RewardAccepted.Current);
    }

    TimedChallengeGroup GetDailyChallenges()
    {
        if (challenges.GetDailyChallenges().Count == 0) Refresh();
        return (TimedChallengeGroup)challenges.GetDailyChallenges()[0];
    }

    void Refresh()
    {
        var request = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.Challenge);
        challenges.RefreshChallenges(request);
        if (request.Items.EnumerateAll().Any()) profile.Get<ProfileModificationRequester>().SendRequestAndApplyResult(request);
    }

    /// <summary>Stores the progress of a challenge in the player's profile.</summary>
    /// <param name="expiry">Null for progress without an expiry date.</param>
    /// <param name="progress">JSON with ' instead of ".</param>
    void Store(string type, string id, string? expiry, string progress) => profile.CustomItems.CreateNewItem(CreateItem(type, id, expiry, progress));

    static Vell.Framework.Data.MutableDataContainer CreateItem(string type, string id, string? expiry, string progress)
    {
        var item = TestProfile.Read($"{{'type':'{type}','instanceID':'{id}'{(progress.Length > 0 ? "," : "")}{progress}}}".Replace('\'', '"'));
        if (expiry != null) item.SetValue("Expiry", DateTime.Parse(expiry).ToBinary());
        return item;
    }
}
