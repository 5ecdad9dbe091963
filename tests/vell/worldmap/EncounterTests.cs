/*
 * Checks the rules for a pending encounter, for the lines spoken around a bout and for the galaxy
 * used by default. The constructor logs the manager's events together with whether an encounter
 * was still pending at that moment. The tests set, resolve or reject encounters and compare the
 * log, so the order of events counts as well as the final state. The lines and the galaxy are
 * tested on their own, without the manager.
 */
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public sealed class EncounterTests : IDisposable
{
    readonly TestWorld test = new();
    readonly PendingEncounterManager pending = new();
    readonly List<string> events = [];

    /// <summary>
    /// The pending encounter is read inside the handlers, because its state during the event is
    /// what matters to code that reacts to it.
    /// </summary>
    public EncounterTests()
    {
        pending.OnEncounterInstanceSet += _ => events.Add("set");
        pending.OnEncounterInstanceRejected += _ => events.Add($"rejected, pending {pending.PendingEncounter != null}");
        pending.OnEncounterInstanceResolved += (_, result) => events.Add($"{result.Outcome}, pending {pending.PendingEncounter != null}");
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_new_pending_encounter_rejects_and_replaces_the_previous_one()
    {
        var (firstEncounter, secondEncounter) = (CreateEncounter(), CreateEncounter());
        pending.SetPendingEncounter(firstEncounter);
        // Rejects the first encounter before the second is set, so the log has "rejected" between
        // the two entries "set".
        pending.SetPendingEncounter(secondEncounter);
        Assert.True(firstEncounter.CompletionPromise.IsRejected());
        Assert.Same(secondEncounter, pending.PendingEncounter);
        secondEncounter.Resolve(new(EncounterOutcome.win, secondEncounter));
        // Ignored: the encounter has ended already.
        secondEncounter.Reject();
        Assert.True(secondEncounter.CompletionPromise.IsResolved());
        // The manager has already cleared its encounter when it reports an end, so a handler sees
        // nothing pending. The late rejection adds no entry.
        Assert.Equal(["set", "rejected, pending False", "set", "win, pending False"], events);
    }

    [Fact]
    public void An_encounter_that_was_already_rejected_cannot_become_pending_again()
    {
        test.ExpectsErrors = true;
        var encounter = CreateEncounter();
        pending.SetPendingEncounter(encounter);
        // This rejects the pending encounter, which is the same one.
        pending.SetPendingEncounter(encounter);
        // Setting the same encounter again first rejects it, and a rejected one isn't accepted.
        // Nothing is left pending, and there is no second "set".
        Assert.Null(pending.PendingEncounter);
        Assert.Equal(["set", "rejected, pending False"], events);
    }

    /// <summary>The opponent is Nima. The player's hero is null if the player has none.</summary>
    [Theory]
    [InlineData("vell", "vell hello,nima hello", "nima lost,vell won", "nima won")]
    [InlineData("nima", "nima hello", "nima lost", "nima won")]
    [InlineData(null, "nima hello", "nima lost", "nima won")]
    public void The_players_hero_also_has_lines_for_a_bout_unless_the_opponent_is_the_same_hero(string? playersHero, string start, string win, string lose)
    {
        // For "nima" the two heroes are separate objects with the same BaseID, so the same hero
        // must be recognised without comparing references.
        var lines = new EncounterDialogInformation(playersHero == null ? null : CreateHero(playersHero), CreateHero("nima"));
        // For "vell", a win gives the opponent's line for losing and then the hero's line for
        // winning. A loss gives only the opponent's line "nima won", even though the hero has a
        // line for losing.
        Assert.Equal([start, win, lose], new[] { lines.StartCombatDialogueIds, lines.WinCombatDialogIds, lines.LoseCombatDialogIds }
            .Select(keys => string.Join(',', keys!)));

        // Each key starts with the hero's id, so the joined text shows who speaks and in which
        // order.
        static CharacterBaseScriptable CreateHero(string id) => new()
        {
            BaseID = id,
            QuickplayBeginDialogueKeys = [id + " hello"],
            QuickplayWinDialogueKeys = [id + " won"],
            QuickplayLoseDialogueKeys = [id + " lost"],
        };
    }

    [Fact]
    public void The_training_galaxy_is_used_if_no_galaxy_was_chosen()
    {
        var database = new VellGalaxyMapDatabase(test.World, new Model.TestTime(), new(), heroMode: null!);
        var galaxies = new PendingGalaxyManager(database);
        // Nothing was set before this, so reading the property has to supply the training galaxy.
        Assert.Same(database.MapTraining, galaxies.PendingGalaxy);
        Assert.Same(galaxies.PendingGalaxy, database.GetGalaxyForId(database.MapTraining!.GalaxyId));
        // The missing choice is logged.
        Assert.Single(test.Entries, entry => entry.Type == LogType.Warning);
    }

    /// <summary>
    /// Teams without members and a source without scenes are enough, because the tests only follow
    /// how the encounter ends. Each call gives a new encounter with its own promise.
    /// </summary>
    static MutableEncounterInstance CreateEncounter() => new()
    {
        EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
        LeftTeam = new(difficulty: 0, characters: [], aliens: []),
        RightTeam = new(difficulty: 0, characters: [], aliens: []),
    };
}
