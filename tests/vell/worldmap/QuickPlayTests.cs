using Vell.Game.Services;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.WorldMap;

public sealed class QuickPlayTests : IDisposable
{
    readonly TestProfile profile = new();
    readonly QuickPlayEncounterScriptable slot;
    readonly QuickPlaySettingsScriptable settings;
    QuickPlayManager manager;

    public QuickPlayTests()
    {
        slot = new()
        {
            productionID = "slot",
            minDifficulty = 3,
            maxDifficulty = 4,
            characterPool = new() { characters = [Opponent("0101"), Opponent("0102"), Opponent("0103")] },
            environmentPool = new(),
            firstTimeRewards = [Reward(100), Reward(101)],
            continuousRewards = [Reward(10), Reward(11)],
        };
        settings = new() { encounterSlots = [slot], firstTimeRewardExpMultiplier = 2, quickPlayUnlockedAfterUrl = new("MapTrainingMode", "Z", "N") };
        profile.Container.Install<SaveManagerInstaller>();
        profile.Container.Rebind<QuickPlaySettingsScriptable>().ToInstance(settings);
        manager = Start();
    }

    public void Dispose()
    {
        manager.Dispose();
        profile.Dispose();
    }

    [Fact]
    public void The_first_win_pays_more_and_only_a_bout_that_is_shown_counts()
    {
        Assert.Equal((true, 2), (Coins() >= 100, manager.Encounters[0].XPMultiplier));
        var forgotten = manager.Encounters[0];
        manager.SetupEncounters();
        Fight(forgotten, EncounterOutcome.win);
        Fight(manager.Encounters[0], EncounterOutcome.loss);
        Assert.Equal(0, manager.EncounterProgresses[0].Wins);

        Fight(manager.Encounters[0], EncounterOutcome.win);
        int coins = Coins();
        Fight(manager.Encounters[0], EncounterOutcome.win);
        Assert.Equal((true, 2, coins), (coins < 100, manager.EncounterProgresses[0].Wins, Coins()));
    }

    [Fact]
    public void The_next_start_finds_the_days_opponents_and_midnight_brings_others()
    {
        Fight(manager.Encounters[0], EncounterOutcome.win);
        manager.UserViewedEncounters();
        string today = Describe();
        profile.Time.Now = manager.ResetDateTime;
        profile.Time.FireTick();
        manager = Start();
        Assert.Equal(today, Describe());

        var tonight = manager.Encounters[0];
        manager.SetPendingEncounter(tonight);
        profile.Time.Now = profile.Time.Now.AddSeconds(1);
        profile.Time.FireTick();
        tonight.Resolve(new(EncounterOutcome.win, tonight));    // too late: others are on show by now
        Assert.Equal(0, manager.EncounterProgresses[0].Wins);
        Assert.Equal(new DateTime(2030, 5, 19), manager.ResetDateTime);
    }

    [Fact]
    public void A_start_with_a_wrong_clock_leaves_no_opponents_for_years()
    {
        var today = profile.Time.Now;
        profile.Time.Now = today.AddYears(8);
        manager = Start();
        profile.Time.Now = today;
        manager = Start();

        Assert.Equal(today.Date.AddDays(1), manager.ResetDateTime);
    }

    [Fact]
    public void What_content_no_longer_has_is_drawn_anew()
    {
        manager.Dispose();
        slot.characterPool!.characters.RemoveRange(1, 2);
        slot.firstTimeRewards.RemoveAt(1);
        for (int seed = 0; seed < 8; seed++)
        {
            manager = Start();
            Assert.Equal(100, Coins());
            Assert.Equal("MapTrainingModeZone0101", ((EncounterSourceQuickPlay)manager.Encounters[0].EncounterSource).QuickplayOpponentBaseID);
        }
    }

    [Fact]
    public void Nothing_waits_to_be_seen_until_quick_play_is_open()
    {
        Assert.True(manager.BreadcrumbViewed);
        profile.Maps.GetOrCreateMapProgress("MapTrainingMode")!.CreateNodeSave("Z", "N").SetState(WorldMapNodeState.Complete);
        Assert.False(manager.BreadcrumbViewed);
        manager.UserViewedEncounters();
        Assert.True(manager.BreadcrumbViewed);
    }

    QuickPlayManager Start() => profile.Container.Instantiator.Create<QuickPlayManager>();

    void Fight(IEncounterInstance encounter, EncounterOutcome outcome)
    {
        manager.SetPendingEncounter(encounter);
        encounter.Resolve(new(outcome, encounter));
    }

    int Coins() => manager.Encounters[0].FixedRewards!.CurrencyRewards[0].Amount;

    string Describe() => $"{manager.EncounterProgresses[0].Save().ToJSON()} {manager.ResetDateTime} {manager.BreadcrumbViewed}";

    static QuickPlayFixedRewards Reward(int coins) => new() { FixedRewards = new() { CurrencyRewards = [new(CurrencyType.BasicCurrency, coins)] } };

    static CombatCharacterInstanceTemplateScriptable Opponent(string number) =>
        World.Current.Resources.Load<CombatCharacterInstanceTemplateScriptable>("ScriptableObjects/Opponents/MapTrainingModeZone" + number);
}
