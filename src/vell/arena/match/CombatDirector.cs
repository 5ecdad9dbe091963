using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Dialogue;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Runs a match: prepares the board and the encounter's own logic, plays the dialogues before and after, and reports the outcome.</summary>
public sealed class CombatDirector : VantrelInitializableBehaviour
{
    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly IGridAction gridAction = null!;
    [Inject] readonly IEncounterInstance combatEncounter = null!;

    // These services are null in headless fights.
    [InjectOptional] readonly PausePanel? pausePanel;
    [InjectOptional] readonly VellDialogService? dialogService;
    [InjectOptional] readonly LoadingPanel? loadingPanel;
    [InjectOptional] readonly MatchSoundManager? matchSoundManager;

    [Authored] internal BaseDispatcher? battleLossDispatcher, battleVictoryDispatcher, battleWithdrewDispatcher;

    public event Action OnBattleStart = () => { };

    /// <summary>Ends the encounter. Does nothing if it has ended already.</summary>
    public void FinishCombat(EncounterOutcome outcome)
    {
        if (!combatEncounter.CompletionPromise.IsPending()) return;
        Snitch.Log("Battle Ended");
        var dispatcher = outcome switch
        {
            EncounterOutcome.withdrew => battleWithdrewDispatcher,
            EncounterOutcome.win => battleVictoryDispatcher,
            EncounterOutcome.loss => battleLossDispatcher,
            _ => null,
        };
        dispatcher?.Dispatch();
        combatEncounter.Resolve(new(outcome, combatEncounter));
    }

    protected override void Initialized()
    {
        if (pausePanel != null) pausePanel.OnReturnToMenu += Withdraw;
        var scripting = combatEncounter.EncounterScripting;
        if (scripting?.ExtraTileSettings is { } tiles) tileManager.SetupExtraTiles(tiles);
        // Null for the default board with random tiles.
        gridAction.InitializeGrid(null);
        gridAction.PrewarmTiles();
        foreach (var logic in scripting?.CombatLogic ?? []) CreateLogic(logic);
        StartRoutine(DirectCombat());
    }

    protected override void Destroyed()
    {
        if (pausePanel != null) pausePanel.OnReturnToMenu -= Withdraw;
    }

    /// <summary>
    /// Creates one piece of the encounter's own logic. It belongs to no team, so it has no targets and no alien beside which it could show words.
    /// If it can't be created, the match starts without it.
    /// </summary>
    void CreateLogic(SceneObject logic)
    {
        try
        {
            instantiator.Copy(logic);
        }
        catch (ContainerException error)
        {
            World.Log.Exception(error, this);
        }
    }

    IEnumerator DirectCombat()
    {
        while (loadingPanel?.IsDisplayingLoadScreen == true) yield return null;
        matchSoundManager?.PlayLaunchMusic();
        var dialogues = combatEncounter.DialogInformation;
        yield return PlayDialogues(dialogues.StartCombatDialogueIds, allowEnvironmentBg: true);

        World.Notify(OnBattleStart);
        var combat = combatSystem.StartCombat();
        yield return new PromiseYieldInstruction(combat);
        var outcome = combat.Result.encounterOutcome;
        yield return PlayDialogues(outcome == EncounterOutcome.win ? dialogues.WinCombatDialogIds : dialogues.LoseCombatDialogIds, allowEnvironmentBg: false);
        FinishCombat(outcome);
    }

    /// <summary>Starts all dialogues at once, as the dialogue system plays them in order.</summary>
    IEnumerator PlayDialogues(IReadOnlyList<string>? keys, bool allowEnvironmentBg)
    {
        if (dialogService == null) yield break;
        var dialogues = (keys ?? []).Where(static key => !string.IsNullOrEmpty(key)).Select(key => dialogService.StartDialog(key, allowEnvironmentBg).HasFinished);
        yield return new PromiseYieldInstruction(Deferred.When(dialogues));
    }

    void Withdraw() => FinishCombat(EncounterOutcome.withdrew);
}
