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
        Store("Weekly", "old", "2029-12-31", "'TimesCompleted':1,'TargetCompletion':2,'a_slot0':{'TimesCompleted':3,'TargetCompletion':4,'RewardAccepted':true}");
        Store("Daily", "endless", null, "");
        Store("Live", "new", "2030-01-02", "");
        Refresh();
        // Refreshes again before the server has answered, which must not remove them twice.
        Refresh();

        Assert.Equal(
            ["Challenge {'removedCustomItem':[{'type':'Daily','instanceID':'endless'},{'type':'Weekly','instanceID':'old'}]}"], profile.TakeSentChanges());
        Assert.Equal(3, profile.Events.Count);
        string[] expected = ["challengeExpire challengeid=old", "challengetype=Weekly", "completionpercentage=0.5", "rewardaccepted=False", "expirydate=2029-12-31 00:00:00.000"];
        Assert.All(expected, part => Assert.Contains(part, profile.Events[1]));
        Assert.Matches("^subChallenge challengeid=a_slot0 challengeinstanceid=ME-old[0-9a-f-]{36} rewardaccepted=True completionpercentage=0.75$", profile.Events[2]);
    }

    [Fact]
    public void A_challenge_reward_is_requested_once_and_accepted_only_after_the_servers_answer()
    {
        var group = FirstGroup();
        string Progress(bool accepted) => $"'{group.SubChallenges[0].InstanceID}':{{'TimesCompleted':99,'TargetCompletion':1,'RewardAccepted':{(accepted ? "true" : "false")}}}";
        Store("Daily", group.InstanceID, "2030-01-02", Progress(false));
        Refresh();
        group = FirstGroup();
        Assert.Equal((1, 1), (challenges.NbrOfClaimableChallenges.Current, group.TimesCompleted.Current));
        profile.TakeSentChanges();

        var acceptance = new TimedChallengeRewardsAcceptanceInfo();
        acceptance.AddNew(group.InstanceID, new() { SubIDsToAccept = [group.SubChallenges[0].InstanceID] });
        var first = profile.Facade.ApplySpecificChallengeReward(ProfileModificationReason.Challenge, acceptance, ChallengeType.Daily);
        Assert.True(profile.Facade.ApplySpecificChallengeReward(ProfileModificationReason.Challenge, acceptance, ChallengeType.Daily).IsRejected());
        Assert.True(profile.Facade.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge).IsRejected());
        Assert.Contains("'updatedCustomItem':[{'type':'Daily'", Assert.Single(profile.TakeSentChanges()));
        Assert.False(group.SubChallenges[0].RewardAccepted.Current);

        profile.Respond(1, $$"""{"updatedCustomItem":[{"type":"Daily","instanceID":"{{group.InstanceID}}","updatedItem":{{Item("Daily", group.InstanceID, "2030-01-02", Progress(true)).ToJSON()}}}]}""");
        profile.Step();
        Assert.True(first.IsResolved());
        Assert.Equal((true, 0), (group.SubChallenges[0].RewardAccepted.Current, challenges.NbrOfClaimableChallenges.Current));
    }

    [Fact]
    public void Last_months_challenge_progress_does_not_count_for_the_same_challenge_this_month()
    {
        Refresh();
        Store("Monthly", "monthly_light", "2030-01-01", "'RewardAccepted':true");
        Assert.False(challenges.GetMonthChallenges()[0].RewardAccepted.Current);
        Store("Monthly", "monthly_light", "2030-02-01", "'RewardAccepted':true");
        Assert.True(challenges.GetMonthChallenges()[0].RewardAccepted.Current);
    }

    [Fact]
    public void Progress_of_an_endless_challenge_counts_although_its_stored_expiry_differs_by_hours()
    {
        var morning = profile.Time.Now;
        Store("Live", "monthly_light_always", $"{morning.AddDays(90).AddHours(12):s}", "'RewardAccepted':true");
        var group = challenges.LoadGroupChallenges(
            [World.Current.Resources.Load<TimedChallengeScriptable>("ScriptableObjects/Challenges/MonthlyLight")], "_always", morning.AddDays(90),
            ChallengeType.Live, profile.Get<GameTypedCustomItemInterfaceFactory>().Create("Live"))[0];
        Assert.True(group.RewardAccepted.Current);
    }

    TimedChallengeGroup FirstGroup()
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

    void Store(string type, string id, string? end, string progress) => profile.CustomItems.CreateNewItem(Item(type, id, end, progress));

    static Vell.Framework.Data.MutableDataContainer Item(string type, string id, string? end, string progress)
    {
        var item = TestProfile.Read($"{{'type':'{type}','instanceID':'{id}'{(progress.Length > 0 ? "," : "")}{progress}}}".Replace('\'', '"'));
        if (end != null) item.SetValue("Expiry", DateTime.Parse(end).ToBinary());
        return item;
    }
}
