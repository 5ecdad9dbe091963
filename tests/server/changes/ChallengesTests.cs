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
    readonly TestServer server = new();
    readonly TestPlayer player;
    readonly int lists;

    public ChallengesTests()
    {
        player = new(server.Address);
        player.Start();
        using (var world = new World()) lists = world.Resources.Load<AllChallengesScriptable>("ScriptableObjects/Challenges/RotatingChallenges").DailyChallengeList.Count;
        // Advances to a day on which the first list of challenges is active.
        while ((server.Clock.GetUtcNow().UtcDateTime - new DateTime(2018, 9, 3)).Days % lists != 0) server.Clock.Advance(TimeSpan.FromDays(1));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_daily_login_counts_once_for_its_challenge_and_the_reward_can_be_claimed_once()
    {
        Assert.Contains("'daily_hello_login_slot0':{'TimesCompleted':1,'TargetCompletion':1,'RewardAccepted':false}", Visit());
        Assert.DoesNotContain("daily_hello", Visit());

        const string login = "'daily_hello_login_slot0':{'RewardAccepted':true}", open = "'daily_hello_open_slot2':{'RewardAccepted':true,'TimesCompleted':1}";
        Assert.Equal(508, Claim(open));
        Assert.Equal(508, Claim("'RewardAccepted':true"));
        Assert.Equal(100, Claim(login));
        Assert.Equal(508, Claim(login));

        server.Clock.Advance(TimeSpan.FromDays(lists));
        Assert.Contains("'daily_hello_login_slot0':{'TimesCompleted':1,'TargetCompletion':1,'RewardAccepted':false}", Visit());
    }

    [Fact]
    public void Challenges_and_crystals_still_work_after_the_servers_clock_was_years_ahead()
    {
        var years = TimeSpan.FromDays(2922);
        server.Clock.Advance(years);
        Visit();
        Claim("'daily_hello_login_slot0':{'RewardAccepted':true}");
        player.Modify("{'addedLootBoxes':[{'baseID':'crystal_common','instanceID':'box','readyToOpen':false}],'startLootBoxUnlocking':'box'}");
        server.Clock.Advance(-years);

        string unlockDate = $"'startUnlockDate':'{server.Clock.GetUtcNow():yyyy-MM-ddTHH}";
        Assert.Contains(unlockDate, player.LoadProfile());
        // The date is corrected only once: a crystal whose time started again with every session would never open.
        server.Clock.Advance(TimeSpan.FromHours(2));
        Assert.Contains(unlockDate, player.LoadProfile());
        Assert.Contains("'daily_hello_login_slot0':{'TimesCompleted':1,'TargetCompletion':1,'RewardAccepted':false}", Visit());
    }

    [Theory]
    [InlineData(true, "2031-07-06")]
    [InlineData(false, "2030-01-01")]
    public void Only_a_server_for_developers_uses_the_date_that_a_tester_has_chosen(bool isForDevelopers, string day)
    {
        using var other = new TestServer(options => options.ForDevelopers = isForDevelopers);
        var tester = new TestPlayer(other.Address) { ChosenTime = "07/06/2031 12:00:00" };
        tester.Start();
        tester.Modify("{'addedLootBoxes':[{'baseID':'crystal_common','instanceID':'box','readyToOpen':false}],'startLootBoxUnlocking':'box'}");
        Assert.Contains($"'startUnlockDate':'{day}", tester.LoadProfile());
    }

    [Fact]
    public void Faking_the_date_or_deleting_challenge_progress_brings_no_additional_reward()
    {
        Visit();
        Assert.Equal(100, Claim("'daily_hello_login_slot0':{'RewardAccepted':true}"));
        foreach (string type in (string[])["TimeChallengeServiceMeta','instanceID':'TimeChallengeServiceMeta", "Daily','instanceID':'daily_hello"])
            Assert.Equal(100, player.Modify($"{{'removedCustomItem':[{{'type':'{type}'}}]}}", "Challenge").Status);
        Assert.DoesNotContain("weekly", Visit(daysAhead: 1));
        Assert.DoesNotContain("weekly", Visit(daysAhead: 2));
        Assert.Equal(508, Claim("'daily_hello_login_slot0':{'RewardAccepted':true}"));
    }

    [Theory]
    [InlineData("MapTrainingModeZone01Encounter02", "WIN", true)]
    [InlineData("MapTrainingModeZone01Encounter02", "LOSS", false)]
    [InlineData("MapTrainingModeZone01Encounter03", "WIN", false)]
    public void A_battle_counts_for_a_challenge_if_its_place_outcome_and_fighters_match(string node, string outcome, bool counts)
    {
        player.Modify("{'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':2,'level':7}],'alienLoadout':['ram']}");
        var requirements = new ChallengeBattleRequirements
        {
            RequireSpecificMapNode = true,
            ValidMapUrls = [new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter02")],
            RequireSpecificGamemode = true,
            GameMode = GameMode.WorldMapStory,
            RequireSpecificOpponentCharacter = true,
            OpponentCharacterBaseId = "toby",
            RequireSpecificPlayerTork = true,
            ValidPlayerTorks = [new() { UseSpecificTork = true, TorkId = "rhamok", RequireSpecificLevel = true, MinimumTorkLevel = 7, MaximumTorkLevel = 7 }],
        };
        using var world = new World();
        using var database = Database.Open(server.Folder, setsDamagedAside: false);
        var requestedChanges = MutableDataContainer.JSONToMutableDataContainer(
            $$"""{"mapEncounterResults":[{"mapID":"MapTrainingMode","zoneID":"MapTrainingModeZone01","nodeID":"{{node}}","outcome":"{{outcome}}"}]}""")!;
        var change = new Change(database, player.Id, new(), new GameRules(world), default, ProfileModificationReason.BattleWin, requestedChanges, NullLogger.Instance);
        Assert.Equal(counts ? 1 : 0, requirements.TimesRequirementFulfilled(new BattleRecord(change).Restore()!));
    }

    [Theory]
    [InlineData("rhamok")]
    [InlineData("vell")]
    public void A_battle_counts_even_if_the_team_has_an_alien_or_hero_that_the_game_no_longer_has(string removed)
    {
        player.Modify("{'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':2,'level':7}],'alienLoadout':['ram'],"
            + "'addedCharacters':[{'baseID':'vell','instanceID':'hero','tier':2,'level':1}],'characterLoadout':['hero']}", "StartingProfile");
        using (var database = Database.Open(server.Folder))
            database.RunInTransaction(() => Assert.NotEqual(0, database.Run("UPDATE record SET data = replace(data, $1, 'removed') WHERE instr(data, $1)", removed)));

        Assert.Contains("'daily_hello_battle_slot1':{'TimesCompleted':1", player.Modify("{}").Changes);
    }

    [Fact]
    public void An_error_while_counting_challenges_does_not_fail_the_modification()
    {
        using var database = Database.Open(server.Folder);
        var change = new Change(
            database, player.Id, new(), rules: null!, default, ProfileModificationReason.BattleWin, new MutableDataContainer(), NullLogger.Instance);
        Challenges.AddProgress(change);
        Assert.Equal(0, change.Response.Count);
    }

    string Visit(int daysAhead = 0) => player.Modify(
        $"{{'createdCustomItem':[{{'type':'TimeChallengeServiceMeta','instanceID':'TimeChallengeServiceMeta','set':{{'LastLoginDate':{server.Clock.GetUtcNow().UtcDateTime.AddDays(daysAhead).ToBinary()}}}}}]}}", "Challenge").Changes;

    int Claim(string set) => player.Modify($"{{'updatedCustomItem':[{{'type':'Daily','instanceID':'daily_hello','set':{{{set}}}}}]}}", "Challenge").Status;
}
