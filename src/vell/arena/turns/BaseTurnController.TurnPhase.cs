using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

public abstract partial class BaseTurnController
{
    sealed class TurnPhase(BaseTurnController controller, TurnPhaseType type) : ICombatTurnControllerPhase
    {
        readonly QueueSystem queue = new(autoPlay: false);

        public event Action<ICombatTurnControllerPhase> OnPhaseBegin = _ => { };

        public TurnPhaseType Type => type;
        public IQueueSystem QueueSystem => queue;

        /// <summary>Rounds go in a circle, to which the launch only leads.</summary>
        TurnPhase Next => controller.phases[Math.Max(1, (Array.IndexOf(controller.phases, this) + 1) % controller.phases.Length)];

        public void AddSegmentToQueueSystem(IQueueSegment queueSegment) => queue.AddQueueSegment(queueSegment, insertFront: false);
        public void Clear() => queue.Clear();

        public IPromise Execute(IPromise? waitFor)
        {
            var isDone = new Deferred();
            controller.StartRoutine(Execute());
            return isDone;

            IEnumerator Execute()
            {
                yield return Run(waitFor);
                isDone.Resolve();
            }
        }

        public IEnumerator Run(IPromise? waitFor)
        {
            controller.currentPhase = this;
            controller.World.Notify(OnPhaseBegin, this);
            while (waitFor?.IsPending() == true) yield return null;
            queue.Run();
            while (queue.IsRunningAnySegments.Current) yield return null;
            queue.Stop();
            controller.currentPhase = null;
            controller.currentOrNextAvailablePhase = Next;
        }
    }
}
