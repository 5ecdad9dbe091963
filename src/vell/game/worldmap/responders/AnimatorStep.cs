/*
 * Starts an animation through the subclass's Begin and gives the queue a promise, which Frame
 * resolves once the end state is reached.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>A step that lasts until an animator has reached a state. Ends at once if the animator can't get there.</summary>
public abstract class AnimatorStep : QueueableStep
{
    [Authored] internal Animator animator = null!;
    [Authored] internal string endState = "";

    Deferred? completion;

    bool CanEnd => animator.IsAlive() && animator.IsRunning && animator.HasState(endState);

    protected abstract void Begin();

    protected override IPromise Run()
    {
        // Resolves the promise of an earlier run, which would otherwise be replaced and leave its
        // waiter stuck.
        End();
        if (!IsActiveAndEnabled || !CanEnd) return Done;
        Begin();
        return completion = new();
    }

    protected override void ShowFinalState()
    {
        End();
        if (CanEnd) animator.Play(endState);
    }

    protected override void Frame()
    {
        if (completion != null && (!CanEnd || animator.IsInState(endState) && !animator.IsInTransition())) End();
    }

    protected override void Deactivated() => End();

    void End()
    {
        // The field is cleared before Resolve, because a handler may call Run again and its new
        // promise must not be lost.
        var endedStep = completion;
        completion = null;
        endedStep?.Resolve();
    }
}
