/*
 * Simulates 31 days in which a player does enough to complete the challenges, and checks that each
 * challenge of the game can be completed and claimed. The profile sends its requests to a real
 * test server, so both sides must agree on progress and rewards. The two have separate clocks,
 * which the test sets equal at the start and advances together after each day. All requests go
 * through Wait, which steps the profile until the server's answer has arrived.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Server.Testing;
using Vell.Tests.Profile;

namespace Vell.Tests.LiveEvents;

/// <summary>Plays a month day by day, with the game and the server together.</summary>
public sealed class MonthOfChallengesTests : IDisposable
{
    readonly TestServer server = new();
    readonly TestProfile profile;

    public MonthOfChallengesTests()
    {
        var player = new TestPlayer(server.Address);
        player.Start();
        profile = new(server: new TestConnection(player, server.Address.Url, server.Address.KeyBase).CreateRequestMethod());
        profile.Container.Bind<TimedChallengeServiceController>().ToNewComponentOnNewObject().Single();
        profile.Time.Now = server.Clock.GetUtcNow().UtcDateTime;
    }

    TimedChallengeService Challenges => profile.Get<TimedChallengeService>();

    public void Dispose()
    {
        // The profile is connected to the server, so it goes first.
        profile.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Every_challenge_can_be_completed_by_playing_and_is_rewarded_once()
    {
        HashSet<string> rewardedChallenges = [];
        for (int day = 0; day < 31; day++)
        {
            // Enough for each challenge of a day, a week or the month.
            profile.Get<TimedChallengeServiceController>().UpdateLoginDate();
            // The ids run from "0-0" to "30-4", so no crystal shares its id with an earlier one.
            for (int i = 0; i < 5; i++) WinAndOpenCrystal($"{day}-{i}");
            LevelUpNewAlien($"{day}", times: 4);
            // A claim without anything to claim is rejected, as the check below shows, and Wait
            // would fail on it.
            if (Challenges.NbrOfClaimableChallenges.Current > 0) Wait(profile.Facade.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge));

            Assert.Equal(0, Challenges.NbrOfClaimableChallenges.Current);
            Assert.True(profile.Facade.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge).IsRejected());
            // Collected each day, because the lists change and later days no longer return the
            // challenges of an expired one. The set ignores repeats.
            rewardedChallenges.UnionWith(Challenges.GetAllChallenges().Where(challenge => challenge.RewardAccepted.Current).Select(challenge => challenge.InstanceID));
            server.Clock.Advance(TimeSpan.FromDays(1));
            profile.Time.Now += TimeSpan.FromDays(1);
            profile.Step();
        }
        // Sorted, since the order of claiming doesn't matter. Both a challenge that was never
        // rewarded and an unknown one fail here.
        Assert.Equal(World.Current.Resources.LoadAll<TimedChallengeScriptable>("ScriptableObjects/Challenges").Select(static challenge => challenge.BaseID).Order(), rewardedChallenges.Order());
    }

    void WinAndOpenCrystal(string id)
    {
        Send(ProfileModificationReason.BattleWin, new ProfileRequestItemAddLootBox("crystal_common", id, readyToOpen: true));
        var request = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.OpenLootBox);
        // The crystal is ready to open, so it costs nothing and is removed.
        profile.Container.Instantiator.Create<LootManipulator>().ApplyLootBox(request, profile.Inventory.GetLoot(id)!, removeLootBox: true, CurrencyType.PremiumCurrency, currencyAmount: 0);
        Wait(profile.Facade.SendCustomRequest(request));
    }

    void LevelUpNewAlien(string id, int times)
    {
        // A new alien each day begins at level 1, so four level-ups bring it to level 5. The
        // currency pays for them.
        Send(ProfileModificationReason.Debug, new ProfileRequestItemAddAlien("rhamok", archetypeID: "0", id, tier: 5, level: 1), new ProfileRequestItemAddCurrency(CurrencyType.BasicCurrency, 1000));
        for (int i = 0; i < times; i++) Wait(profile.Facade.PerformAlienLevelUpInMenu(id, CurrencyType.BasicCurrency));
    }

    void Send(ProfileModificationReason reason, params IGameProfileModRequestItem[] items)
    {
        var request = profile.Get<GameProfileRequestFactory>().Create(reason);
        foreach (var item in items) request.AddItem(item);
        Wait(profile.Facade.SendCustomRequest(request));
    }

    void Wait(IPromise promise)
    {
        // A rejected promise also ends the loop, and so do 50 steps without an answer. Both then
        // fail the assertion.
        for (int i = 0; i < 50 && promise.IsPending(); i++) profile.Step();
        Assert.True(promise.IsResolved());
    }
}
