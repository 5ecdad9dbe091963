using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public sealed class EncounterTests : IDisposable
{
    readonly TestWorld test = new();
    readonly PendingEncounterManager pending = new();
    readonly List<string> events = [];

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
        var (first, second) = (Encounter(), Encounter());
        pending.SetPendingEncounter(first);
        pending.SetPendingEncounter(second);
        Assert.True(first.CompletionPromise.IsRejected());
        Assert.Same(second, pending.PendingEncounter);
        second.Resolve(new(EncounterOutcome.win, second));
        second.Reject();
        Assert.True(second.CompletionPromise.IsResolved());
        Assert.Equal(["set", "rejected, pending False", "set", "win, pending False"], events);
    }

    [Fact]
    public void An_encounter_that_was_already_rejected_cannot_become_pending_again()
    {
        test.ExpectsErrors = true;
        var encounter = Encounter();
        pending.SetPendingEncounter(encounter);
        pending.SetPendingEncounter(encounter);
        Assert.Null(pending.PendingEncounter);
        Assert.Equal(["set", "rejected, pending False"], events);
    }

    [Theory]
    [InlineData("vell", "vell hello,nima hello", "nima lost,vell won", "nima won")]
    [InlineData("nima", "nima hello", "nima lost", "nima won")]
    [InlineData(null, "nima hello", "nima lost", "nima won")]
    public void The_players_hero_also_has_lines_for_a_bout_unless_the_opponent_is_the_same_hero(string? player, string start, string win, string lose)
    {
        var lines = new EncounterDialogInformation(player == null ? null : Hero(player), Hero("nima"));
        Assert.Equal([start, win, lose], new[] { lines.StartCombatDialogueIds, lines.WinCombatDialogIds, lines.LoseCombatDialogIds }
            .Select(keys => string.Join(',', keys!)));

        static CharacterBaseScriptable Hero(string id) => new()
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
        var database = new VellGalaxyMapDatabase(test.World, new Model.TestTime(), new(), null!);
        var galaxies = new PendingGalaxyManager(database);
        Assert.Same(database.MapTraining, galaxies.PendingGalaxy);
        Assert.Same(galaxies.PendingGalaxy, database.GetGalaxyForId(database.MapTraining!.GalaxyId));
        Assert.Single(test.Entries, entry => entry.Type == LogType.Warning);
    }

    static MutableEncounterInstance Encounter() =>
        new() { EncounterSource = new EncounterSourceAdHoc(null, null), LeftTeam = new(0, [], []), RightTeam = new(0, [], []) };
}
