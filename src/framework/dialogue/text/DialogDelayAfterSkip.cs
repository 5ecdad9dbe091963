using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Dialog;

/// <summary>Ignores taps for a moment after a line has appeared, so that the player doesn't skip it by accident.</summary>
public sealed class DialogDelayAfterSkip : VantrelInitializableBehaviour, IDisplayDialogListener, IAdvanceToEndOfDialogListener
{
    /// <summary>In real time.</summary>
    [Authored] public float DelaySeconds = .5f;
    [Authored] public int OrderInSequence;

    [Inject] readonly DialogQueue dialogQueue = null!;

    ILens? blockSkipLens;
    Routine? blockRoutine;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        var step = queue.Enqueue(nameof(DialogDelayAfterSkip), OrderInSequence);
        step.PromiseOnStart.Done(() =>
        {
            step.Finish();
            StopRoutine(blockRoutine);
            // This step also starts when the whole box is deactivated. An inactive object can't run coroutines.
            if (Object.IsActiveInHierarchy) StartRoutine(ref blockRoutine, Block());
        });
    }

    public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue)
    {
        // The game itself ends this line early, so there is nothing left to protect. The next line starts its own delay.
        if (evt.Context == AdvancePayloadContext.IsFromInterrupt) Cancel();
    }

    protected override void Deactivated() => Cancel();

    void Cancel()
    {
        StopRoutine(blockRoutine);
        LensUtilities.FlushLens(ref blockSkipLens);
    }

    IEnumerator Block()
    {
        LensUtilities.FlushLens(ref blockSkipLens);
        blockSkipLens = dialogQueue.BlockUserAdvancement();
        yield return new WaitRealSeconds(DelaySeconds);
        LensUtilities.FlushLens(ref blockSkipLens);
    }
}
