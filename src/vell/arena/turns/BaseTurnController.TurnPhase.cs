/*
 * Runs a phase of a turn as a queue that can be filled beforehand and plays when the phase runs.
 * Run does the work as a coroutine, on which the controller's preparation waits directly, while
 * Execute wraps it in a promise. Both update the controller's currentPhase and
 * currentOrNextAvailablePhase, which the phases share.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

// This part of the class holds the phases of a turn.
public abstract partial class BaseTurnController
{
    sealed class TurnPhase(BaseTurnController controller, TurnPhaseType type) : ICombatTurnControllerPhase
    {
        readonly QueueSystem queue = new(autoPlay: false);

        public event Action<ICombatTurnControllerPhase> OnPhaseBegin = _ => { };

        public TurnPhaseType Type => type;
        public IQueueSystem QueueSystem => queue;

        /// <summary>The phases of a round repeat. The launch comes only before the first round.</summary>
        TurnPhase Next => controller.phases[Math.Max(1, (Array.IndexOf(controller.phases, this) + 1) % controller.phases.Length)];

        public void AddSegmentToQueueSystem(IQueueSegment queueSegment) => queue.AddQueueSegment(queueSegment, insertFront: false);
        public void Clear() => queue.Clear();

        public IPromise Execute(IPromise? waitFor)
        {
            var completion = new Deferred();
            controller.StartRoutine(Execute());
            return completion;

            IEnumerator Execute()
            {
                yield return Run(waitFor);
                completion.Resolve();
            }
        }

        public IEnumerator Run(IPromise? waitFor)
        {
            controller.currentPhase = this;
            // Comes before the wait and before the queue runs, so segments that listeners add now
            // still play in this phase.
            controller.World.Notify(OnPhaseBegin, this);
            while (waitFor?.IsPending() == true) yield return null;
            queue.Run();
            while (queue.IsRunningAnySegments.Current) yield return null;
            queue.Stop();
            controller.currentPhase = null;
            // After EndExecute at index 4, (4 + 1) % 5 gives 0, which Max raises to 1, so
            // BeginPrepare follows.
            controller.currentOrNextAvailablePhase = Next;
        }
    }
}
