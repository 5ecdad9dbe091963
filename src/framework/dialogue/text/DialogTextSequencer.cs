/*
 * Queues a step for each payload that has a text, and lets the displayer write it when the step
 * starts. The step stays open until the rollout ends, which keeps the queue busy. A skip shortens
 * a running rollout, or makes a later Write show the whole text at once.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the text of each line as a step in the sequence.</summary>
public sealed class DialogTextSequencer : VantrelInitializableBehaviour, IDisplayDialogListener, IAdvanceToEndOfDialogListener
{
    [Authored] public TextDisplayer TextDisplayer = null!;
    [Authored] public int OrderInSequence;

    ISequenceItem? currentStep;
    bool skipped;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        (skipped, currentStep) = (false, null);
        TextDisplayer.Clear();
        if (!evt.Payload.Information.TryResolve<DialogMarkupText>(out var text, optional: true)) return;
        var step = currentStep = queue.Enqueue(nameof(DialogTextSequencer), OrderInSequence);
        step.PromiseOnStart.Done(() => Write(text, step));
        step.PromiseOnFinish.Always(() =>
        {
            // A newer line may already have stored its own step, which must stay.
            if (currentStep == step) currentStep = null;
        });
    }

    public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue)
    {
        skipped = true;
        if (currentStep != null && !currentStep.PromiseOnStart.IsPending()) TextDisplayer.FinishRollout();
    }

    void Write(DialogMarkupText text, ISequenceItem step)
    {
        if (!skipped)
        {
            // Clearing or deactivating the displayer also settles this promise, so the step
            // doesn't stay open after an aborted rollout.
            TextDisplayer.Populate(text).Always(step.Finish);
            return;
        }
        TextDisplayer.PopulateInstantly(text);
        step.Finish();
    }
}
