using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the text of each line as a step in the sequence.</summary>
public sealed class DialogTextSequencer : VantrelInitializableBehaviour, IDisplayDialogListener, IAdvanceToEndOfDialogListener
{
    [Authored] public TextDisplayer TextDisplayer = null!;
    [Authored] public int OrderInSequence;

    ISequenceItem? current;
    bool skipped;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        (skipped, current) = (false, null);
        TextDisplayer.Clear();
        if (!evt.Payload.Information.TryResolve<DialogMarkupText>(out var text, optional: true)) return;
        var step = current = queue.Enqueue(nameof(DialogTextSequencer), OrderInSequence);
        step.PromiseOnStart.Done(() => Write(text, step));
        step.PromiseOnFinish.Always(() =>
        {
            if (current == step) current = null;
        });
    }

    public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue)
    {
        skipped = true;
        if (current != null && !current.PromiseOnStart.IsPending()) TextDisplayer.FinishRollout();
    }

    void Write(DialogMarkupText text, ISequenceItem step)
    {
        if (!skipped)
        {
            TextDisplayer.Populate(text).Always(step.Finish);
            return;
        }
        TextDisplayer.PopulateInstantly(text);
        step.Finish();
    }
}
