/*
 * Drives a team's turn up to its attack and leaves the choice of launch and the actual play to
 * subclasses. ExecuteLaunchSelection takes the subclass's choice and applies it to the team, which
 * must happen before a turn is prepared, as CurrentTork depends on it. PrepareTurnAction then runs
 * BeginPrepare, the subclass's PrepareTurn and EndPrepare in one coroutine. The execute phases
 * aren't started here: callers reach them through AllPhases and wait for WhenAttackAllowed
 * themselves.
 */
using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>The sequence of a turn, for the player and for the computer.</summary>
public abstract partial class BaseTurnController : VantrelInitializableBehaviour, ICombatTurnController
{
    [Inject] protected readonly ICombatTeam ControlledTeam = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;

    // Null in headless fights, which have no tooltips.
    [InjectOptional] readonly TooltipWindow.Pool? tooltipPool;

    readonly LensManager<Lens> lockInPrepareTurnLenses = new(), lockInExecuteTurnLenses = new();
    readonly TurnPhase[] phases;
    TurnPhase? currentPhase;
    TurnPhase currentOrNextAvailablePhase;

    protected BaseTurnController()
    {
        // The order in this array sets the course of a turn, not the numbers of the enum:
        // LaunchSequence is 8 but must stay at index 0, which Next skips.
        phases = [.. new[]
        {
            TurnPhaseType.LaunchSequence, TurnPhaseType.BeginPrepare, TurnPhaseType.EndPrepare, TurnPhaseType.BeginExecute,
            TurnPhaseType.EndExecute,
        }.Select(type => new TurnPhase(this, type))];
        currentOrNextAvailablePhase = phases[0];
    }

    public event Action BeginTurn = () => { };

    public IReadOnlyList<ICombatTurnControllerPhase> AllPhases => phases;
    public ICombatTurnControllerPhase? CurrentPhase => currentPhase;
    public ICombatTurnControllerPhase CurrentOrNextAvailablePhase => currentOrNextAvailablePhase;

    /// <summary>
    /// Null until Apply has set an alien for the first bout, despite the return type.
    /// </summary>
    protected CombatTorkInstance CurrentTork => ControlledTeam.CurrentCombatTorkInstance.Current!;

    public virtual void RunPrePrepareLogic() { }

    public IPromise<LaunchChoice> ExecuteLaunchSelection()
    {
        var choice = PrepareLaunch();
        // Subclasses only choose. The choice takes effect here, both for the computer's promise,
        // which is already resolved, and for the player's, which resolves a frame later.
        choice.Done(Apply);
        return choice;
    }

    public IPromise PrepareTurnAction()
    {
        World.Notify(BeginTurn);
        var preparation = new Deferred();
        StartRoutine(RunPreparation(preparation));
        return preparation;
    }

    public IPromise WhenAttackAllowed() => lockInExecuteTurnLenses.LensesResolved();

    public Lens RequestLockInPrepareTurnLens() => lockInPrepareTurnLenses.CreateLens();
    public Lens RequestLockInExecuteTurnLens() => lockInExecuteTurnLenses.CreateLens();

    public void ClearAllEnqueuedActions()
    {
        // Empties the queues only. The coroutine of a turn in progress goes on, and so do its
        // phases.
        foreach (var phase in phases) phase.Clear();
    }

    protected abstract IPromise<LaunchChoice> PrepareLaunch();

    /// <summary>Runs what the team does between the first and the last phase of its preparation.</summary>
    protected abstract IEnumerator PrepareTurn();

    /// <summary>Returns the first alien and the first launch option, which both the player and the computer use.</summary>
    protected LaunchChoice FirstChoice()
    {
        // Needs a hero, an alien and a launch option. A team without a hero, which ICombatTeam
        // allows, can't launch.
        var hero = ControlledTeam.CurrentCombatCharacter!;
        return new(hero, ControlledTeam.TorkInstances[0], hero.launchOptions[0]);
    }

    IEnumerator RunPreparation(Deferred preparation)
    {
        yield return Phase(TurnPhaseType.BeginPrepare).Run(waitFor: null);
        yield return PrepareTurn();
        yield return Phase(TurnPhaseType.EndPrepare).Run(waitFor: null);
        // Looked at only after EndPrepare has run, so a lens requested at any time during the
        // preparation still delays the promise.
        lockInPrepareTurnLenses.LensesResolved().Done(() => preparation.Resolve());
    }

    TurnPhase Phase(TurnPhaseType type) => Array.Find(phases, phase => phase.Type == type)!;

    void Apply(LaunchChoice choice)
    {
        var boost = choice.chosenLaunchOption.BoostDescription;
        // Must precede the spawning below, because SpawnCombatLogic copies the logic for the
        // current alien.
        ControlledTeam.SetCurrentCombatTorkInstance(choice.chosenCorvex);
        choice.combatCharacterInstance.ConsumeEnergy(boost.EnergyCost);
        // The energy is already spent here, even if the boost has no logic or the logic doesn't
        // load. Loaded logic waits until both aliens have entered.
        if (boost.CombatLogic.HasAssetPath && assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(boost.CombatLogic) is { } logic)
            targeter.WhenBothAliensEntered.Done(() => ControlledTeam.SpawnCombatLogic(logic, visuals: null, container => BindTexts(container, boost)));
    }

    void BindTexts(Container container, BoostDescription boost)
    {
        foreach (var property in boost.NamedEquipmentProperties) container.Bind<NamedEquipmentProperty>().ToInstance(property);
        container.Bind<AbilityDescription>().ToInstance(new(boost.LocalizedTitle));
        if (StatusEffectTooltipConfig.Create(tooltipPool, boost.LocalizedTitle, boost.LocalizedDescription) is { } tooltip)
            container.Bind<StatusEffectTooltipConfig>().ToInstance(tooltip);
    }
}
