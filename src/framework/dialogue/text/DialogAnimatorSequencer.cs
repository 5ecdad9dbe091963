/*
 * Ties the animation of the dialogue box to the sequence of the queue. Each callback enqueues a
 * step and starts the Move coroutine, which waits for the step's turn, sets the hidden parameter
 * and finishes the step once the target state is reached or jumped to. Until then the queue counts
 * as busy and doesn't move on to the next payload.
 */
using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.AnimParameters;

namespace Kestra.Vantrel.Dialog;

/// <summary>Animates the appearance of the box before the first line, and its disappearance after the last one.</summary>
public sealed class DialogAnimatorSequencer : VantrelInitializableBehaviour, IDisplayDialogListener, IAdvanceToEndOfDialogListener, IDismissDialogListener
{
    [Authored] public AnimParameterSelector QueueIsHidden = new();
    [Authored] public AnimStateHandle FullyVisibleState = new();
    [Authored] public AnimStateHandle FullyInvisibleState = new();

    /// <summary>Steps run in ascending order. The text of a line has order 0 by default.</summary>
    [Authored] public int DisplayOrderInSequence = -1;
    /// <summary>
    /// With the defaults, the box appears at -1, before the text at 0. Only the dismissal uses this
    /// order.
    /// </summary>
    [Authored] public int FinishOrderInSequence = 1;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue) =>
        StartRoutine(Move(queue.Enqueue("DialogAnimatorSequencerDisplay", DisplayOrderInSequence), hidden: false, jump: false));

    public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue) =>
        StartRoutine(Move(queue.Enqueue("DialogAnimatorSequencerSkip", DisplayOrderInSequence), hidden: false, jump: true));

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) =>
        StartRoutine(Move(queue.Enqueue("DialogAnimatorSequencerDismiss", FinishOrderInSequence), hidden: true, jump: false));

    IEnumerator Move(ISequenceItem step, bool hidden, bool jump)
    {
        while (step.PromiseOnStart.IsPending()) yield return null;
        // Also set before a jump, so that the parameter agrees with the state jumped to.
        QueueIsHidden.ApplyBool(hidden);
        var target = hidden ? FullyInvisibleState : FullyVisibleState;
        if (jump) target.SetTimeInState(target.MinTimeInState);
        else
            while (!target.IsInSelectedState) yield return null;
        step.Finish();
    }
}
