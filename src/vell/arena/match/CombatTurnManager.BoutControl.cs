namespace Vell.Arena;

// This part of the class lets scripted logic influence the bout.
public sealed partial class CombatTurnManager
{
    /// <summary>Drops all logic and attacks that still wait to run.</summary>
    void ClearQueuedLogic()
    {
        parallelEnqueuingService.ClearAll();
        foreach (var team in controlledTeams) team.CharacterTurnControl.ClearAllEnqueuedActions();
        abilityProcessor.ClearAllRunningAbilities();
        foreach (var team in controlledTeams) team.RhythmSystemInfo.ClearAllAttacks();
    }

    sealed class TurnManagerBoutControlService(CombatTurnManager parent) : IBoutControlService, IParallelEnqueuingService
    {
        public IParallelEnqueuingService ParallelEnqueuingService => this;

        public bool CanEnqueue =>
            parent.encounterInfo.Current is { Phase: TorkCombatEncounterPhase.Encounter, BoutInfo.BoutPhase: not TorkCombatBoutPhase.Score };

        public void RunInParallel(IQueueSegment segment)
        {
            if (!CanEnqueue) throw new UnauthorizedAccessException($"Can't run {segment.SegmentName}: the bout is over");
            parent.parallelEnqueuingService.RunInParallel(segment);
        }

        /// <summary>Creates the payload through which scripted logic receives this service.</summary>
        public IVantrelWrapper GenerateBoutResponseWrapper() =>
            new BasicActionResponse<IBoutControlService, IParallelEnqueuingService>(this, this);

        /// <param name="checkForStamina">Whether an alien without stamina ends the bout, too.</param>
        public void TryEndBout(bool checkForStamina)
        {
            if (!parent.CheckBoutEndConditions(checkForStamina)) return;
            parent.staminaDecides |= checkForStamina;
            // The round then ends by itself, as it checks the same conditions after each of its steps.
            parent.ClearQueuedLogic();
        }
    }
}
