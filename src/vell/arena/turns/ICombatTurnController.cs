using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

public enum TurnPhaseType
{
    BeginPrepare = 2,
    EndPrepare = 3,
    BeginExecute = 4,
    EndExecute = 5,
    LaunchSequence = 8,
}

/// <summary>A part of a team's turn. Whatever was added to its queue runs when it is executed.</summary>
public interface ICombatTurnControllerPhase
{
    TurnPhaseType Type { get; }
    event Action<ICombatTurnControllerPhase> OnPhaseBegin;
    void AddSegmentToQueueSystem(IQueueSegment queueSegment);
    IQueueSystem QueueSystem { get; }

    /// <summary>Begins at once, but runs nothing before <paramref name="waitFor"/> has settled, whichever way.</summary>
    IPromise Execute(IPromise? waitFor);
}

/// <summary>With whom and with what a team enters a bout.</summary>
public sealed record LaunchChoice(
    CombatCharacterInstance combatCharacterInstance, CombatTorkInstance chosenCorvex, CharacterAbilityOption chosenLaunchOption);

/// <summary>For announcements of the logic that finds it in its context.</summary>
public sealed record AbilityDescription(string LocalizedName);

/// <summary>Plays a team's turns.</summary>
public interface ICombatTurnController
{
    event Action BeginTurn;

    /// <summary>The launch first, then those of a round in their order.</summary>
    IReadOnlyList<ICombatTurnControllerPhase> AllPhases { get; }

    /// <summary>Null between two phases.</summary>
    ICombatTurnControllerPhase? CurrentPhase { get; }
    ICombatTurnControllerPhase CurrentOrNextAvailablePhase { get; }

    /// <summary>Before both teams begin to prepare.</summary>
    void RunPrePrepareLogic();
    IPromise<LaunchChoice> ExecuteLaunchSelection();

    /// <summary>Resolves when the team is ready and nobody holds it any more.</summary>
    IPromise PrepareTurnAction();

    /// <summary>Resolves when nobody holds the team's attack.</summary>
    IPromise WhenAttackAllowed();
    Lens RequestLockInPrepareTurnLens();
    Lens RequestLockInExecuteTurnLens();
    void ClearAllEnqueuedActions();
}
