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
        // The day of the first list.
        while ((server.Clock.GetUtcNow().UtcDateTime - new DateTime(2018, 9, 3)).Days % lists != 0) server.Clock.Advance(TimeSpan.FromDays(1));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_day_is_counted_once_and_its_reward_is_taken_once()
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
    public void A_day_with_a_wrong_clock_freezes_nothing()
    {
        var years = TimeSpan.FromDays(2922);
        server.Clock.Advance(years);
        Visit();
        Claim("'daily_hello_login_slot0':{'RewardAccepted':true}");
        player.Modify("{'addedLootBoxes':[{'baseID':'crystal_common','instanceID':'box','readyToOpen':false}],'startLootBoxUnlocking':'box'}");
        server.Clock.Advance(-years);

        string begun = $"'startUnlockDate':'{server.Clock.GetUtcNow():yyyy-MM-ddTHH}";
        Assert.Contains(begun, player.LoadProfile());
        // Once is enough: a crystal that began anew with every start would never open.
        server.Clock.Advance(TimeSpan.FromHours(2));
        Assert.Contains(begun, player.LoadProfile());
        Assert.Contains("'daily_hello_login_slot0':{'TimesCompleted':1,'TargetCompletion':1,'RewardAccepted':false}", Visit());
    }

    [Theory]
    [InlineData(true, "2031-07-06")]
    [InlineData(false, "2030-01-01")]
    public void Only_a_server_for_developers_lives_on_the_day_that_a_tester_has_chosen(bool isForDevelopers, string day)
    {
        using var other = new TestServer(options => options.ForDevelopers = isForDevelopers);
        var tester = new TestPlayer(other.Address) { ChosenTime = "07/06/2031 12:00:00" };
        tester.Start();
        tester.Modify("{'addedLootBoxes':[{'baseID':'crystal_common','instanceID':'box','readyToOpen':false}],'startLootBoxUnlocking':'box'}");
        Assert.Contains($"'startUnlockDate':'{day}", tester.LoadProfile());
    }

    [Fact]
    public void Who_lies_about_the_day_or_throws_progress_away_gains_nothing()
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
    public void Battles_are_known_by_place_outcome_and_fighters(string node, string outcome, bool counts)
    {
        player.Modify("{'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':2,'level':7}],'alienLoadout':['ram']}");
        var need = new ChallengeBattleRequirements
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
        var asked = MutableDataContainer.JSONToMutableDataContainer(
            $$"""{"mapEncounterResults":[{"mapID":"MapTrainingMode","zoneID":"MapTrainingModeZone01","nodeID":"{{node}}","outcome":"{{outcome}}"}]}""")!;
        var change = new Change(database, player.Id, new(), new GameRules(world), default, ProfileModificationReason.BattleWin, asked, NullLogger.Instance);
        Assert.Equal(counts ? 1 : 0, need.TimesRequirementFulfilled(new BattleRecord(change).Restore()!));
    }

    [Theory]
    [InlineData("rhamok")]
    [InlineData("vell")]
    public void Who_still_has_in_the_team_what_the_game_has_no_more_can_win(string removed)
    {
        player.Modify("{'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':2,'level':7}],'alienLoadout':['ram'],"
            + "'addedCharacters':[{'baseID':'vell','instanceID':'hero','tier':2,'level':1}],'characterLoadout':['hero']}", "StartingProfile");
        using (var database = Database.Open(server.Folder))
            database.RunInTransaction(() => Assert.NotEqual(0, database.Run("UPDATE record SET data = replace(data, $1, 'removed') WHERE instr(data, $1)", removed)));

        Assert.Contains("'daily_hello_battle_slot1':{'TimesCompleted':1", player.Modify("{}").Changes);
    }

    [Fact]
    public void What_cannot_be_counted_is_done_all_the_same()
    {
        using var database = Database.Open(server.Folder);
        var change = new Change(
            database, player.Id, new(), rules: null!, default, ProfileModificationReason.BattleWin, new MutableDataContainer(), NullLogger.Instance);
        Challenges.Count(change);
        Assert.Equal(0, change.Answer.Count);
    }

    string Visit(int daysAhead = 0) => player.Modify(
        $"{{'createdCustomItem':[{{'type':'TimeChallengeServiceMeta','instanceID':'TimeChallengeServiceMeta','set':{{'LastLoginDate':{server.Clock.GetUtcNow().UtcDateTime.AddDays(daysAhead).ToBinary()}}}}}]}}", "Challenge").Changes;

    int Claim(string set) => player.Modify($"{{'updatedCustomItem':[{{'type':'Daily','instanceID':'daily_hello','set':{{{set}}}}}]}}", "Challenge").Status;
}
