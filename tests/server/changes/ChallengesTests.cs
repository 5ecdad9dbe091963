using Microsoft.Extensions.Logging.Abstractions;
using Vell.Framework.Data;
using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Changes;
using Vell.Server.Rules;
using Vell.Server.Storage;

namespace Vell.Server.Tests.Changes;

public sealed class ChallengesTests : IDisposable
{
    const string LoginReward = "'daily_hello_login_slot0':{'RewardAccepted':true}";

    readonly TestServer server = new();
    readonly TestPlayer player;
    readonly int dailyListCount;

    public ChallengesTests()
    {
        player = new(server.Address);
        player.Start();
        using (var world = new World()) dailyListCount = world.Resources.Load<AllChallengesScriptable>("ScriptableObjects/Challenges/RotatingChallenges").DailyChallengeList.Count;
        // Each day has the next list of challenges, counted from the start date in the content. Advances to a day with the first one, "daily_hello".
        var startDate = new DateTime(2018, 9, 3);
        while ((server.Clock.GetUtcNow().UtcDateTime - startDate).Days % dailyListCount != 0) server.Clock.Advance(TimeSpan.FromDays(1));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_daily_login_counts_once_for_its_challenge_and_the_reward_can_be_claimed_once()
    {
        Assert.Contains("'daily_hello_login_slot0':{'TimesCompleted':1,'TargetCompletion':1,'RewardAccepted':false}", LogIn());
        Assert.DoesNotContain("daily_hello", LogIn());

        // No crystal was opened, whatever the game claims, so the reward for the whole group isn't earned either.
        Assert.Equal(Status.IllegalChange, Claim("'daily_hello_open_slot2':{'RewardAccepted':true,'TimesCompleted':1}"));
        Assert.Equal(Status.IllegalChange, Claim("'RewardAccepted':true"));
        Assert.Equal(Status.Success, Claim(LoginReward));
        Assert.Equal(Status.IllegalChange, Claim(LoginReward));

        // Advances to the next day with the same challenges.
        server.Clock.Advance(TimeSpan.FromDays(dailyListCount));
        Assert.Contains("'daily_hello_login_slot0':{'TimesCompleted':1,'TargetCompletion':1,'RewardAccepted':false}", LogIn());
    }

    [Fact]
    public void Challenges_and_crystals_still_work_after_the_servers_clock_was_years_ahead()
    {
        // Eight years. As a multiple of the three daily lists, they lead to a day with the same challenges.
        var years = TimeSpan.FromDays(2922);
        server.Clock.Advance(years);
        LogIn();
        Claim(LoginReward);
        player.Modify("{'addedLootBoxes':[{'baseID':'crystal_common','instanceID':'box','readyToOpen':false}],'startLootBoxUnlocking':'box'}");
        server.Clock.Advance(-years);

        string unlockDate = $"'startUnlockDate':'{server.Clock.GetUtcNow():yyyy-MM-ddTHH}";
        Assert.Contains(unlockDate, player.LoadProfile());
        // The date is corrected only once: a crystal whose time started again with every session would never open.
        server.Clock.Advance(TimeSpan.FromHours(2));
        Assert.Contains(unlockDate, player.LoadProfile());
        Assert.Contains("'daily_hello_login_slot0':{'TimesCompleted':1,'TargetCompletion':1,'RewardAccepted':false}", LogIn());
    }

    [Theory]
    [InlineData(true, "2031-07-06")]
    // The date of a new test server.
    [InlineData(false, "2030-01-01")]
    public void Only_a_server_for_developers_uses_the_date_that_a_tester_has_chosen(bool isForDevelopers, string expectedDay)
    {
        using var other = new TestServer(options => options.ForDevelopers = isForDevelopers);
        var tester = new TestPlayer(other.Address) { ChosenTime = "07/06/2031 12:00:00" };
        tester.Start();
        tester.Modify("{'addedLootBoxes':[{'baseID':'crystal_common','instanceID':'box','readyToOpen':false}],'startLootBoxUnlocking':'box'}");
        Assert.Contains($"'startUnlockDate':'{expectedDay}", tester.LoadProfile());
    }

    [Fact]
    public void Faking_the_date_or_deleting_challenge_progress_brings_no_additional_reward()
    {
        LogIn();
        Assert.Equal(Status.Success, Claim(LoginReward));
        // The date of the last login and the progress of the daily challenges.
        foreach (string item in (string[])["'type':'TimeChallengeServiceMeta','instanceID':'TimeChallengeServiceMeta'", "'type':'Daily','instanceID':'daily_hello'"])
            Assert.Equal(Status.Success, player.Modify($"{{'removedCustomItem':[{{{item}}}]}}", "Challenge").Status);
        // A weekly challenge counts the days with a login.
        Assert.DoesNotContain("weekly", LogIn(daysAhead: 1));
        Assert.DoesNotContain("weekly", LogIn(daysAhead: 2));
        Assert.Equal(Status.IllegalChange, Claim(LoginReward));
    }

    [Theory]
    [InlineData("MapTrainingModeZone01Encounter02", "WIN", true)]
    [InlineData("MapTrainingModeZone01Encounter02", "LOSS", false)]
    [InlineData("MapTrainingModeZone01Encounter03", "WIN", false)]
    public void A_battle_counts_for_a_challenge_if_its_place_outcome_and_fighters_match(string node, string outcome, bool isCounted)
    {
        player.Modify("{'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':2,'level':7}],'alienLoadout':['ram']}");
        var requirements = new ChallengeBattleRequirements
        {
            RequireSpecificMapNode = true,
            ValidMapUrls = [new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter02")],
            RequireSpecificGamemode = true,
            GameMode = GameMode.WorldMapStory,
            RequireSpecificOpponentCharacter = true,
            // The opponent at this node of the map.
            OpponentCharacterBaseId = "toby",
            RequireSpecificPlayerTork = true,
            ValidPlayerTorks = [new() { UseSpecificTork = true, TorkId = "rhamok", RequireSpecificLevel = true, MinimumTorkLevel = 7, MaximumTorkLevel = 7 }],
        };
        using var world = new World { Resources = new(ContentFolder.Default) { LoadsOnlyData = true } };
        using var database = Database.Open(server.Folder, setsDamagedAside: false);
        var requestedChanges = MutableDataContainer.JSONToMutableDataContainer(
            $$"""{"mapEncounterResults":[{"mapID":"MapTrainingMode","zoneID":"MapTrainingModeZone01","nodeID":"{{node}}","outcome":"{{outcome}}"}]}""")!;
        var change = new Change(database, player.Id, options: new(), new GameRules(world), now: default, ProfileModificationReason.BattleWin, requestedChanges, NullLogger.Instance);
        Assert.Equal(isCounted ? 1 : 0, requirements.TimesRequirementFulfilled(new BattleRecord(change).Restore()!));
    }

    [Theory]
    [InlineData("rhamok")]
    [InlineData("vell")]
    public void A_battle_counts_even_if_the_team_has_an_alien_or_hero_that_the_game_no_longer_has(string removedId)
    {
        player.Modify("{'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':2,'level':7}],'alienLoadout':['ram'],"
            + "'addedCharacters':[{'baseID':'vell','instanceID':'hero','tier':2,'level':1}],'characterLoadout':['hero']}", "StartingProfile");
        // Replaces the ID in the saved profile by one that the game doesn't know.
        using (var database = Database.Open(server.Folder))
            database.RunInTransaction(() => Assert.NotEqual(0, database.Run("UPDATE record SET data = replace(data, $1, 'removed') WHERE instr(data, $1)", removedId)));

        Assert.Contains("'daily_hello_battle_slot1':{'TimesCompleted':1", player.Modify("{}", reason: "BattleWin").Changes);
    }

    [Fact]
    public void An_error_while_counting_challenges_does_not_fail_the_modification()
    {
        using var database = Database.Open(server.Folder);
        // Counting fails without the game's rules.
        var change = new Change(
            database, player.Id, options: new(), rules: null!, now: default, ProfileModificationReason.BattleWin, new MutableDataContainer(), NullLogger.Instance);
        Challenges.AddProgress(change);
        Assert.Equal(0, change.Response.Count);
    }

    /// <summary>Reports a login, as the game does when it starts. Returns the changes, with the progress of each challenge for which the login counts.</summary>
    /// <param name="daysAhead">By how many days the date that the game reports is ahead of the server's.</param>
    string LogIn(int daysAhead = 0) => player.Modify(
        $"{{'createdCustomItem':[{{'type':'TimeChallengeServiceMeta','instanceID':'TimeChallengeServiceMeta','set':{{'LastLoginDate':{server.Clock.GetUtcNow().UtcDateTime.AddDays(daysAhead).ToBinary()}}}}}]}}", "Challenge").Changes;

    /// <summary>Sends new values for the daily challenges, which claim rewards. Returns the status.</summary>
    int Claim(string values) => player.Modify($"{{'updatedCustomItem':[{{'type':'Daily','instanceID':'daily_hello','set':{{{values}}}}}]}}", "Challenge").Status;
}
