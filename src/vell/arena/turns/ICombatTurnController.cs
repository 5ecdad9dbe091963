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

/// <summary>A part of a team's turn. When it is executed, it runs everything that was added to its queue.</summary>
public interface ICombatTurnControllerPhase
{
    TurnPhaseType Type { get; }
    event Action<ICombatTurnControllerPhase> OnPhaseBegin;
    void AddSegmentToQueueSystem(IQueueSegment queueSegment);
    IQueueSystem QueueSystem { get; }

    /// <summary>Begins at once, but runs nothing before <paramref name="waitFor"/> has been resolved or rejected.</summary>
    IPromise Execute(IPromise? waitFor);
}

/// <summary>The hero, the alien and the launch option with which a team enters a bout.</summary>
/// <param name="chosenCorvex">The alien.</param>
public sealed record LaunchChoice(
    CombatCharacterInstance combatCharacterInstance, CombatTorkInstance chosenCorvex, CharacterAbilityOption chosenLaunchOption);

/// <summary>The name of an ability, for announcements by its logic.</summary>
public sealed record AbilityDescription(string LocalizedName);

/// <summary>Controls a team's turns.</summary>
public interface ICombatTurnController
{
    event Action BeginTurn;

    /// <summary>The launch comes first, then the phases of a round in their order.</summary>
    IReadOnlyList<ICombatTurnControllerPhase> AllPhases { get; }

    /// <summary>Null between two phases.</summary>
    ICombatTurnControllerPhase? CurrentPhase { get; }
    ICombatTurnControllerPhase CurrentOrNextAvailablePhase { get; }

    /// <summary>Called before both teams begin to prepare.</summary>
    void RunPrePrepareLogic();
    IPromise<LaunchChoice> ExecuteLaunchSelection();

    /// <summary>Resolves when the team is ready and no lens holds it back any more.</summary>
    IPromise PrepareTurnAction();

    /// <summary>Resolves when no lens holds back the team's attack any more.</summary>
    IPromise WhenAttackAllowed();

    /// <summary>Keeps the turn in its preparation until the lens is finished.</summary>
    Lens RequestLockInPrepareTurnLens();

    /// <summary>Holds back the team's attack until the lens is finished.</summary>
    Lens RequestLockInExecuteTurnLens();
    void ClearAllEnqueuedActions();
}
