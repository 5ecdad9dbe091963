namespace Vell.Arena;

public sealed partial class CombatTurnManager
{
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
            if (!CanEnqueue) throw new UnauthorizedAccessException($"The bout is over: {segment.SegmentName} can't run any more");
            parent.parallelEnqueuingService.RunInParallel(segment);
        }

        public IVantrelWrapper GenerateBoutResponseWrapper() =>
            new BasicActionResponse<IBoutControlService, IParallelEnqueuingService>(this, this);

        public void TryEndBout(bool checkForStamina)
        {
            if (!parent.CheckBoutEndConditions(checkForStamina)) return;
            parent.staminaDecides |= checkForStamina;
            parent.ClearQueuedLogic();
        }
    }
}
