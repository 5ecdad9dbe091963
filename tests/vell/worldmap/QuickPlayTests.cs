/*
 * Tests the daily quick bouts with a QuickPlayManager from a test profile's container, in which
 * one slot has known opponents and rewards. The settings must be bound before StartGame, which
 * builds the manager from that container. A further StartGame stands for a restart: the new
 * manager gets the same profile, with its saves and its clock. Fight plays a bout, and the checks
 * read index 0, as there is only one slot.
 */
using Vell.Game.Services;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.WorldMap;

public sealed class QuickPlayTests : IDisposable
{
    readonly TestProfile profile = new();
    readonly QuickPlayEncounterScriptable slot;
    readonly QuickPlaySettingsScriptable settings;
    /// <summary>
    /// Not readonly, because a test replaces it when it restarts the game.
    /// </summary>
    QuickPlayManager manager;

    public QuickPlayTests()
    {
        slot = new()
        {
            productionID = "slot",
            // Always 3, because the upper limit is exclusive.
            minDifficulty = 3,
            maxDifficulty = 4,
            characterPool = new() { characters = [LoadOpponent("0101"), LoadOpponent("0102"), LoadOpponent("0103")] },
            environmentPool = new(),
            // One of each is drawn: 100 or 101 coins for the first win, later 10 or 11.
            firstTimeRewards = [CreateReward(100), CreateReward(101)],
            continuousRewards = [CreateReward(10), CreateReward(11)],
        };
        // The last test completes exactly this map, zone and node to unlock quick play.
        settings = new() { encounterSlots = [slot], firstTimeRewardExpMultiplier = 2, quickPlayUnlockedAfterUrl = new("MapTrainingMode", "Z", "N") };
        profile.Container.Install<SaveManagerInstaller>();
        profile.Container.Rebind<QuickPlaySettingsScriptable>().ToInstance(settings);
        manager = StartGame();
    }

    public void Dispose()
    {
        // The manager goes first, since it was created from the profile's container.
        manager.Dispose();
        profile.Dispose();
    }

    [Fact]
    public void The_first_win_against_a_daily_rival_pays_more_and_a_battle_that_is_no_longer_offered_does_not_count()
    {
        // At least 100 means that the reward came from firstTimeRewards, as the others give 11 at
        // most.
        Assert.True(GetRewardCoins() >= 100);
        Assert.Equal(2, manager.Encounters[0].XPMultiplier);
        var oldEncounter = manager.Encounters[0];
        // Replaces all bouts by new ones.
        manager.SetupEncounters();
        // Neither fight counts: this win belongs to a bout that was replaced, and the next one is
        // a loss. So the wins stay at 0, and the win after them is still the first.
        Fight(oldEncounter, EncounterOutcome.win);
        Fight(manager.Encounters[0], EncounterOutcome.loss);
        Assert.Equal(0, manager.EncounterProgresses[0].Wins);

        Fight(manager.Encounters[0], EncounterOutcome.win);
        // Read between the two wins. By now the reward is a repeat one of 10 or 11 coins, and the
        // second win must leave the amount as it is.
        int coins = GetRewardCoins();
        Fight(manager.Encounters[0], EncounterOutcome.win);
        Assert.True(coins < 100);
        Assert.Equal(2, manager.EncounterProgresses[0].Wins);
        Assert.Equal(coins, GetRewardCoins());
    }

    [Fact]
    public void Daily_rivals_stay_the_same_after_a_restart_and_change_at_midnight()
    {
        // The win and the viewing change the progress and the breadcrumb, so that the comparison
        // after the restart covers more than the state of a new game.
        Fight(manager.Encounters[0], EncounterOutcome.win);
        manager.UserViewedEncounters();
        string description = Describe();
        // Exactly at midnight, the opponents are still the same.
        profile.Time.Now = manager.ResetDateTime;
        profile.Time.FireTick();
        manager = StartGame();
        Assert.Equal(description, Describe());

        var lastEncounter = manager.Encounters[0];
        // Does the two steps of Fight by hand, so that midnight can pass between them. The bout is
        // pending on one day and won on the next.
        manager.SetPendingEncounter(lastEncounter);
        profile.Time.Now = profile.Time.Now.AddSeconds(1);
        profile.Time.FireTick();
        // Too late: other bouts are offered by now.
        lastEncounter.Resolve(new(EncounterOutcome.win, lastEncounter));
        Assert.Equal(0, manager.EncounterProgresses[0].Wins);
        // The test began on 17 May, and it is now the 18th.
        Assert.Equal(new DateTime(2030, 5, 19), manager.ResetDateTime);
    }

    [Fact]
    public void Daily_rivals_change_the_next_day_even_after_a_start_with_a_clock_years_ahead()
    {
        var today = profile.Time.Now;
        profile.Time.Now = today.AddYears(8);
        // This start takes place in 2038. If its reset date were kept, the rivals would stay the
        // same for eight years once the clock is right again.
        manager = StartGame();
        profile.Time.Now = today;
        manager = StartGame();

        Assert.Equal(today.Date.AddDays(1), manager.ResetDateTime);
    }

    [Fact]
    public void Daily_rivals_and_rewards_that_the_content_no_longer_has_are_drawn_again()
    {
        // The constructor's manager may have drawn opponent 0102 or 0103, or the 101 coins. The
        // slot is the same object that the settings hold, so the next start sees the shorter
        // lists, with just 0101 and 100 coins left.
        manager.Dispose();
        slot.characterPool!.characters.RemoveRange(1, 2);
        slot.firstTimeRewards.RemoveAt(1);
        // Several times, because each start draws at random.
        for (int start = 0; start < 8; start++)
        {
            manager = StartGame();
            Assert.Equal(100, GetRewardCoins());
            Assert.Equal("MapTrainingModeZone0101", ((EncounterSourceQuickPlay)manager.Encounters[0].EncounterSource).QuickplayOpponentBaseID);
        }
    }

    [Fact]
    public void New_quick_bouts_are_marked_as_unseen_only_once_quick_play_is_unlocked()
    {
        // Counts as viewed while quick play is locked, so that nothing points the player to it.
        // Completing the node turns this to false without a restart.
        Assert.True(manager.BreadcrumbViewed);
        profile.Maps.GetOrCreateMapProgress("MapTrainingMode")!.CreateNodeSave("Z", "N").SetState(WorldMapNodeState.Complete);
        Assert.False(manager.BreadcrumbViewed);
        manager.UserViewedEncounters();
        Assert.True(manager.BreadcrumbViewed);
    }

    QuickPlayManager StartGame() => profile.Container.Instantiator.Create<QuickPlayManager>();

    void Fight(IEncounterInstance encounter, EncounterOutcome outcome)
    {
        // The manager has to know which bout is being fought before the outcome arrives.
        manager.SetPendingEncounter(encounter);
        encounter.Resolve(new(outcome, encounter));
    }

    int GetRewardCoins() => manager.Encounters[0].FixedRewards!.CurrencyRewards[0].Amount;

    /// <summary>Describes everything that must survive a restart.</summary>
    string Describe() => $"{manager.EncounterProgresses[0].Save().ToJSON()} {manager.ResetDateTime} {manager.BreadcrumbViewed}";

    static QuickPlayFixedRewards CreateReward(int coins) => new() { FixedRewards = new() { CurrencyRewards = [new(CurrencyType.BasicCurrency, coins)] } };

    /// <summary>
    /// The number completes the asset's name: "0101" loads MapTrainingModeZone0101, which is also
    /// the ID that an encounter reports for its opponent.
    /// </summary>
    static CombatCharacterInstanceTemplateScriptable LoadOpponent(string number) =>
        World.Current.Resources.Load<CombatCharacterInstanceTemplateScriptable>("ScriptableObjects/Opponents/MapTrainingModeZone" + number);
}
