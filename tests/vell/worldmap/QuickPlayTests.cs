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
    public void The_first_quick_win_pays_more_and_a_bout_that_is_no_longer_offered_does_not_count()
    {
        Assert.Equal((true, 2), (Coins() >= 100, manager.Encounters[0].XPMultiplier));
        var oldEncounter = manager.Encounters[0];
        manager.SetupEncounters();
        Fight(oldEncounter, EncounterOutcome.win);
        Fight(manager.Encounters[0], EncounterOutcome.loss);
        Assert.Equal(0, manager.EncounterProgresses[0].Wins);

        Fight(manager.Encounters[0], EncounterOutcome.win);
        int coins = Coins();
        Fight(manager.Encounters[0], EncounterOutcome.win);
        Assert.Equal((true, 2, coins), (coins < 100, manager.EncounterProgresses[0].Wins, Coins()));
    }

    [Fact]
    public void Quick_opponents_stay_the_same_after_a_restart_and_change_at_midnight()
    {
        Fight(manager.Encounters[0], EncounterOutcome.win);
        manager.UserViewedEncounters();
        string description = Describe();
        profile.Time.Now = manager.ResetDateTime;
        profile.Time.FireTick();
        manager = Start();
        Assert.Equal(description, Describe());

        var lastEncounter = manager.Encounters[0];
        manager.SetPendingEncounter(lastEncounter);
        profile.Time.Now = profile.Time.Now.AddSeconds(1);
        profile.Time.FireTick();
        lastEncounter.Resolve(new(EncounterOutcome.win, lastEncounter));    // too late, because others are offered by now
        Assert.Equal(0, manager.EncounterProgresses[0].Wins);
        Assert.Equal(new DateTime(2030, 5, 19), manager.ResetDateTime);
    }

    [Fact]
    public void Quick_opponents_change_the_next_day_even_after_a_start_with_a_clock_years_ahead()
    {
        var today = profile.Time.Now;
        profile.Time.Now = today.AddYears(8);
        manager = Start();
        profile.Time.Now = today;
        manager = Start();

        Assert.Equal(today.Date.AddDays(1), manager.ResetDateTime);
    }

    [Fact]
    public void Quick_opponents_and_rewards_that_the_content_no_longer_has_are_drawn_again()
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
    public void New_quick_bouts_are_marked_as_unseen_only_once_quick_play_is_unlocked()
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
