/*
 * Builds both teams of a match and the turn manager that runs it, and reports the outcome through
 * a promise. Properties that expose this state go through EnsureInitialized, so the first one read
 * triggers the setup in Initialized. StartCombat then hands the score target to the turn manager,
 * runs the encounter and turns its summary into a win or a loss.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>
/// Owns the two teams and the turn manager that leads them through the match. All properties can be used even before the scene's first frame.
/// </summary>
public sealed class CombatSystem : VantrelInitializableBehaviour, IStatusOwner
{
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly GRBCombatTeamInstaller.CustomCombatTeamFactory combatTeamFactory = null!;
    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    readonly StatBag globalStatBag = new(parent: null);
    readonly VisualStatusEffectBag globalVisualStatusEffectBag = new(parent: null);
    readonly Deferred<TorkCombatSystemSummary> CombatFinishedDeferred = new();
    CombatTurnManager combatTurnManager = null!;
    TeamFacade leftTeamFacade = null!, rightTeamFacade = null!;
    bool combatStarted;

    public StatBag StatBag => EnsureInitialized().globalStatBag;
    public VisualStatusEffectBag GlobalVisualStatusEffectBag => EnsureInitialized().globalVisualStatusEffectBag;
    VisualStatusEffectBag IStatusOwner.VisualStatusEffectBag => GlobalVisualStatusEffectBag;
    public CombatTurnManager CombatTurnManager => EnsureInitialized().combatTurnManager;

    /// <summary>The player's team.</summary>
    public TeamFacade LeftTeamFacade => EnsureInitialized().leftTeamFacade;
    public TeamFacade RightTeamFacade => EnsureInitialized().rightTeamFacade;

    /// <summary>The number of points that a team needs to win the match.</summary>
    public int ScoreTarget => gameConstants.CombatConstantsScriptable.ScoreTarget;

    /// <summary>Starts the match. Further calls return the same promise.</summary>
    public IPromise<TorkCombatSystemSummary> StartCombat()
    {
        // Keeps a second call from running another encounter on the same turn manager.
        if (combatStarted) return CombatFinishedDeferred;
        combatStarted = true;
        // Has to be set before the run: with the default target of 0, a team with no points would
        // count as the winner after the first bout.
        CombatTurnManager.InitializeScoreTarget(ScoreTarget);
        CombatTurnManager.RunEncounter().Done(match =>
            CombatFinishedDeferred.Resolve(new(match.PlayerWon ? EncounterOutcome.win : EncounterOutcome.loss, match)));
        return CombatFinishedDeferred;
    }

    /// <summary>
    /// Uses the fields here, because the properties would call Initialize again while it is still
    /// running.
    /// </summary>
    protected override void Initialized()
    {
        combatTurnManager = instantiator.Create<CombatTurnManager>();
        var teams = instantiator.CreateObject("CombatTeams", Transform).Transform;
        leftTeamFacade = combatTeamFactory.Create(teams, encounterInstance.LeftTeam, TeamType.Player, Direction.Right);
        rightTeamFacade = combatTeamFactory.Create(teams, encounterInstance.RightTeam, TeamType.AI, Direction.Left);
        // The left team goes in first, since the turn manager takes index 0 as the left team.
        combatTurnManager.InstallTeamFacade(leftTeamFacade);
        combatTurnManager.InstallTeamFacade(rightTeamFacade);
        // Needs both facades to exist. The turn manager finds a team's opponent through this
        // target, both for attacks and for the result.
        leftTeamFacade.CharacterSystemTargetter.ConfigureTargets(leftTeamFacade, rightTeamFacade);
        rightTeamFacade.CharacterSystemTargetter.ConfigureTargets(rightTeamFacade, leftTeamFacade);
    }

    CombatSystem EnsureInitialized()
    {
        Initialize();
        return this;
    }
}
