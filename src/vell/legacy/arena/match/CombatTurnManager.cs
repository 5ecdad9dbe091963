/*
 * Holds the state of the encounter as a value that others can watch, and offers scripted logic a
 * service to run segments beside the bout. The nested service reads the state from its parent at
 * each call, so what it permits follows the current phase.
 */
using Kestra.Vantrel.Util;

namespace Vell.Legacy.Arena;

/// <summary>Tells where the match stands, and lets logic run beside it while a bout is fought.</summary>
public sealed class CombatTurnManager : VantrelInitializableBehaviour
{
    internal readonly DiscernibleStruct<TorkCombatEncounterInfo> encounterInfo = new(default, new TorkCombatEncounterInfoComparer());
    readonly ParallelEnqueuingService parallelEnqueuingService = new();

    public CombatTurnManager() => BoutControlService = new TurnManagerBoutControlService(this);

    public IDiscernibleValue<TorkCombatEncounterInfo> EncounterInfo => encounterInfo;
    public IBoutControlService BoutControlService { get; }

    /// <summary>
    /// One object fills both roles, so segments from either interface pass the check in
    /// RunInParallel.
    /// </summary>
    sealed class TurnManagerBoutControlService(CombatTurnManager parent) : IBoutControlService, IParallelEnqueuingService
    {
        public IParallelEnqueuingService ParallelEnqueuingService => this;

        /// <summary>
        /// Both conditions are needed: while a bout is being scored, the encounter is still in its
        /// Encounter phase, but nothing more may start.
        /// </summary>
        public bool CanEnqueue =>
            parent.encounterInfo.Current is { Phase: TorkCombatEncounterPhase.Encounter, BoutInfo.BoutPhase: not TorkCombatBoutPhase.Score };

        public void RunInParallel(IQueueSegment s)
        {
            // Callers that can't be sure of the phase must ask CanEnqueue first, as a late segment
            // throws instead of being dropped.
            if (!CanEnqueue) throw new UnauthorizedAccessException($"The bout is over: {s.SegmentName} can't run any more");
            parent.parallelEnqueuingService.RunInParallel(s);
        }

        public IVantrelWrapper GenerateBoutResponseWrapper() =>
            new BasicActionResponse<IBoutControlService, IParallelEnqueuingService>(this, this);
    }
}
