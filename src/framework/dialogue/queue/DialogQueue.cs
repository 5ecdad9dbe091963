using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

public enum DialogQueueState
{
    Hidden = 0,
    Visible = 1,
    BecomingHidden = 2,
}

/// <summary>
/// Shows one payload after the other. The queue itself draws nothing: it notifies the parts of the dialogue box, which add steps to a sequence.
/// When these have finished, the queue advances on a tap, a time limit or an interruption.
/// </summary>
public sealed class DialogQueue : VantrelInitializableBehaviour
{
    /// <summary>A queued payload. The caller that enqueued it receives this object as its handle.</summary>
    public sealed class PendingDialogPayload(DialogPayload payload) : IPendingDialog
    {
        public DialogPayload Payload { get; } = payload;
        public Deferred Started { get; } = new();
        public Deferred Finished { get; } = new();

        /// <summary>Data from the code that skips the payload, for the parts of the dialogue box. Null unless the payload should be skipped.</summary>
        public IVantrelWrapper? SkipInformation { get; private set; }

        IPromise IPendingDialog.HasStarted => Started;
        IPromise IPendingDialog.HasFinished => Finished;

        public void RequestFinish(IVantrelWrapper? skipPayload = null) => SkipInformation = skipPayload ?? new EmptyActionResponse();

        internal void Finish()
        {
            if (Started.IsPending()) Started.Resolve();
            if (Finished.IsPending()) Finished.Resolve();
        }
    }

    [Inject] readonly List<IDisplayDialogListener> displayListeners = null!;
    [Inject] readonly List<IAdvanceToEndOfDialogListener> advanceListeners = null!;
    [Inject] readonly List<IDismissDialogListener> dismissListeners = null!;
    [InjectOptional] readonly IPauseGameService? pauseGameService;

    readonly BooleanLensManager blockUserAdvancementManager = new();
    readonly BooleanLensManager blockDisplayingNewPayloadsManager = new();
    readonly List<PendingDialogPayload> pending = [];
    readonly SequenceQueue sequence = new();
    readonly DiscernibleStruct<DialogQueueState> state = new(DialogQueueState.Hidden);
    readonly DiscernibleConverterWithDefault<bool, DialogQueueState> isVisible;
    Routine? queueRoutine;

    /// <summary>The data of a tap that hasn't been handled yet. Null if there is none.</summary>
    IVantrelWrapper? pendingAdvanceDialog;
    PendingDialogPayload? currentPayload;
    DisplayPayloadContext currentPayloadReason;
    SkippedPayloadInfo? skippedInfo;
    ILens? pauseGameLens;

    /// <summary>Delays the steps of the sequence until all listeners have added theirs.</summary>
    ILens? sequenceBlocker;

    public DialogQueue() => isVisible = new(false, static queueState => queueState != DialogQueueState.Hidden, state);

    /// <summary>Also true while the dialogue box is disappearing.</summary>
    public IDiscernibleValue<bool> IsVisible => isVisible;
    public IDiscernibleValue<DialogQueueState> CurrentState => state;
    public DialogPayload? LatestDisplayedPayload => currentPayload?.Payload;

    /// <summary>Whether more payloads are waiting after the current one.</summary>
    public bool HasPending => pending.Count > 0;

    bool IsBusy => sequence.HasExecutingOrPendingItems;

    public IPendingDialog EnqueueDialog(DialogPayload payload)
    {
        var pendingPayload = new PendingDialogPayload(payload);
        if (!IsActiveAndEnabled)
        {
            // When a scene ends, a conversation may continue in a box that is already inactive. Nobody can see its lines, so they finish at once.
            pendingPayload.Finish();
            return pendingPayload;
        }
        Initialize();
        pending.Add(pendingPayload);
        if (queueRoutine is not { IsRunning: true }) StartRoutine(ref queueRoutine, Run());
        return pendingPayload;
    }

    /// <summary>Ends the current payload early, skips all waiting ones and then shows the new one.</summary>
    public IPendingDialog EnqueueInterruptingDialog(DialogPayload payload, IVantrelWrapper? informationAboutSkip = null)
    {
        Initialize();
        if (queueRoutine is { IsRunning: true })
        {
            currentPayload?.RequestFinish(informationAboutSkip);
            SkipPending(informationAboutSkip);
            pendingAdvanceDialog = null;
        }
        return EnqueueDialog(payload);
    }

    /// <summary>Skips all payloads that haven't been shown yet.</summary>
    public void SkipPending(IVantrelWrapper? informationAboutSkip = null)
    {
        foreach (var pendingPayload in pending) pendingPayload.RequestFinish(informationAboutSkip);
    }

    public void TryAdvanceNow() => TryAdvanceNow(null);

    /// <summary>Advances the dialogue, as for a tap: completes the current payload if it is still appearing, otherwise shows the next one.</summary>
    public void TryAdvanceNow(IVantrelWrapper? informationAboutSkip)
    {
        Initialize();
        if (blockUserAdvancementManager.AnyLensesExist() || state.Current == DialogQueueState.Hidden) return;
        if (currentPayload?.SkipInformation == null) pendingAdvanceDialog = informationAboutSkip ?? new EmptyActionResponse();
    }

    /// <summary>Ignores taps until the lens is finished.</summary>
    public ILens BlockUserAdvancement() => blockUserAdvancementManager.CreateLens();

    /// <summary>Shows no new payloads until the lens is finished. The current one ends as usual.</summary>
    public ILens BlockDisplayingNewPayloads() => blockDisplayingNewPayloadsManager.CreateLens();

    IEnumerator Run()
    {
        try
        {
            while (pending.Count > 0)
            {
                while (blockDisplayingNewPayloadsManager.AnyLensesExist()) yield return null;
                if (!TryDrawNextPayload(DisplayPayloadContext.IsFirstShown)) yield break;
                state.UpdateValue(DialogQueueState.Visible);
                var reason = new Reason();
                yield return ShowPayloads(reason);
                state.UpdateValue(DialogQueueState.BecomingHidden);
                Dismiss(reason.ForNext == DisplayPayloadContext.IsAfterTimeout ? DismissPayloadContext.IsAfterTimeout : DismissPayloadContext.IsFromAdvance);
                while (IsBusy) yield return null;
                Hide();
            }
        }
        finally
        {
            // Runs even if a listener throws or the box is destroyed. Otherwise callers would wait forever, and the game would stay paused.
            Hide();
        }
    }

    /// <summary>Passes a value out of a coroutine, which can't have out parameters.</summary>
    sealed class Reason
    {
        /// <summary>The reason to show the next payload. Null while the current one stays.</summary>
        public DisplayPayloadContext? ForNext;
    }

    /// <summary>Shows payloads until the box has to disappear, because none is left or new ones are blocked.</summary>
    IEnumerator ShowPayloads(Reason reason)
    {
        bool needsDisplayPayload = true;
        float? finishedSequenceTimestamp = null;
        while (true)
        {
            if (reason.ForNext is { } context && pending.Count > 0 && !IsBusy)
            {
                reason.ForNext = null;
                if (!TryDrawNextPayload(context)) yield break;
                needsDisplayPayload = true;
            }
            if (needsDisplayPayload)
            {
                Display();
                (needsDisplayPayload, finishedSequenceTimestamp) = (false, null);
            }
            var displayedPayload = currentPayload!;
            if (displayedPayload.SkipInformation != null)
            {
                AdvanceToEnd(AdvancePayloadContext.IsFromInterrupt, displayedPayload.SkipInformation);
                reason.ForNext = DisplayPayloadContext.IsFromInterrupt;
            }
            UpdatePause();
            LensUtilities.FlushLens(ref sequenceBlocker);
            if (HandleTap() && !displayedPayload.Payload.BlocksAdvancement) reason.ForNext = DisplayPayloadContext.IsFromAdvance;
            if (IsBusy) finishedSequenceTimestamp = null;
            else
            {
                finishedSequenceTimestamp ??= World.Time.UnscaledNow;
                // Without a time limit, this comparison with null is always false.
                if (World.Time.UnscaledNow > finishedSequenceTimestamp + displayedPayload.Payload.DurationLimitAfterAppearance)
                    reason.ForNext = DisplayPayloadContext.IsAfterTimeout;
            }

            if (IsBusy || reason.ForNext == null) yield return null;
            else if (blockDisplayingNewPayloadsManager.AnyLensesExist() || pending.Count == 0) yield break;
        }
    }

    /// <summary>Makes the next payload the current one, after removing those to be skipped. If none is left, returns false and keeps the current one.</summary>
    bool TryDrawNextPayload(DisplayPayloadContext reason)
    {
        currentPayload?.Finish();
        skippedInfo = null;
        while (pending.Count > 0 && pending[0].SkipInformation is { } information)
        {
            var skippedPayload = pending[0];
            pending.RemoveAt(0);
            skippedPayload.Finish();
            (skippedInfo ??= new()).SkippedPayloads.Add(new(skippedPayload.Payload, information));
        }
        if (pending.Count == 0) return false;
        (currentPayload, currentPayloadReason) = (pending[0], reason);
        pending.RemoveAt(0);
        UpdatePause();
        return true;
    }

    void Display()
    {
        sequenceBlocker ??= sequence.RequestSuspendExecution();
        var info = new DisplayPayloadInfo(currentPayloadReason, currentPayload!.Payload, skippedInfo);
        foreach (var listener in displayListeners) listener.OnDisplayPayload(info, sequence);
        if (currentPayload.Started.IsPending()) currentPayload.Started.Resolve();
    }

    void AdvanceToEnd(AdvancePayloadContext context, IVantrelWrapper information)
    {
        var info = new AdvanceToEndOfDialogInfo(context, currentPayload!.Payload, information);
        foreach (var listener in advanceListeners) listener.OnAdvanceToEndOfCurrentPayload(info, sequence);
    }

    /// <summary>Handles a tap. Returns true if the next payload should be shown, because the current one had already fully appeared.</summary>
    bool HandleTap()
    {
        if (pendingAdvanceDialog is not { } information) return false;
        pendingAdvanceDialog = null;
        // Taps are blocked for a moment as soon as a text is complete. A tap from just before that was meant to complete the text, not to advance.
        if (!IsBusy) return !blockUserAdvancementManager.AnyLensesExist();
        using (sequence.RequestSuspendExecution()) AdvanceToEnd(AdvancePayloadContext.IsFromAdvance, information);
        return false;
    }

    void Dismiss(DismissPayloadContext context)
    {
        sequenceBlocker = sequence.RequestSuspendExecution();
        var info = new DismissDialogQueueInfo(context, currentPayload!.Payload);
        foreach (var listener in dismissListeners) listener.OnDismissQueue(info, sequence);
        LensUtilities.FlushLens(ref sequenceBlocker);
    }

    void Hide()
    {
        LensUtilities.FlushLens(ref sequenceBlocker);
        var lastPayload = currentPayload;
        // Discards a pending tap: it was meant for the disappearing box, not for the next line.
        (currentPayload, pendingAdvanceDialog) = (null, null);
        UpdatePause();
        state.UpdateValue(DialogQueueState.Hidden);
        lastPayload?.Finish();
    }

    void UpdatePause()
    {
        if (currentPayload is { Payload.PausesGame: true }) pauseGameLens ??= pauseGameService?.PauseGame();
        else LensUtilities.FlushLens(ref pauseGameLens);
    }
}
