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
/// Shows one payload after the other. It draws nothing: the parts of its box are told what comes and add steps to a sequence, and the queue
/// goes on when these are done and the player taps, the time is up or somebody interrupts.
/// </summary>
public sealed class DialogQueue : VantrelInitializableBehaviour
{
    /// <summary>A payload in the queue, and the handle of who put it there.</summary>
    public sealed class PendingDialogPayload(DialogPayload payload) : IPendingDialog
    {
        public DialogPayload Payload { get; } = payload;
        public Deferred Started { get; } = new();
        public Deferred Finished { get; } = new();

        /// <summary>Not null: it is to be skipped.</summary>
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
    IVantrelWrapper? pendingAdvanceDialog;
    PendingDialogPayload? currentPayload;
    DisplayPayloadContext currentPayloadReason;
    SkippedPayloadInfo? skippedInfo;
    ILens? pauseGameLens, sequenceBlocker;

    public DialogQueue() => isVisible = new(false, static now => now != DialogQueueState.Hidden, state);

    /// <summary>Also while the box is on its way out.</summary>
    public IDiscernibleValue<bool> IsVisible => isVisible;
    public IDiscernibleValue<DialogQueueState> CurrentState => state;
    public DialogPayload? LatestDisplayedPayload => currentPayload?.Payload;

    /// <summary>There is more to come than what is shown.</summary>
    public bool HasPending => pending.Count > 0;

    bool IsBusy => sequence.HasExecutingOrPendingItems;

    public IPendingDialog EnqueueDialog(DialogPayload payload)
    {
        var added = new PendingDialogPayload(payload);
        if (!IsActiveAndEnabled)
        {
            // Boxes that take turns go out one after the other when their scene ends: what nobody can see any more counts as said.
            added.Finish();
            return added;
        }
        Initialize();
        pending.Add(added);
        if (queueRoutine is not { IsRunning: true }) StartRoutine(ref queueRoutine, Run());
        return added;
    }

    /// <summary>Cuts short what is shown and skips everything that waits.</summary>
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

    /// <summary>What has not been shown yet never will be.</summary>
    public void SkipPending(IVantrelWrapper? informationAboutSkip = null)
    {
        foreach (var waiting in pending) waiting.RequestFinish(informationAboutSkip);
    }

    public void TryAdvanceNow() => TryAdvanceNow(null);

    /// <summary>The player wants to go on: first everything of the payload appears, then the next one comes.</summary>
    public void TryAdvanceNow(IVantrelWrapper? informationAboutSkip)
    {
        Initialize();
        if (blockUserAdvancementManager.AnyLensesExist() || state.Current == DialogQueueState.Hidden) return;
        if (currentPayload?.SkipInformation == null) pendingAdvanceDialog = informationAboutSkip ?? new EmptyActionResponse();
    }

    /// <summary>Taps do nothing while the lens lives.</summary>
    public ILens BlockUserAdvancement() => blockUserAdvancementManager.CreateLens();

    /// <summary>What is shown ends as usual, but nothing new comes while the lens lives.</summary>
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
                yield return Show(reason);
                state.UpdateValue(DialogQueueState.BecomingHidden);
                Dismiss(reason.ForNext == DisplayPayloadContext.IsAfterTimeout ? DismissPayloadContext.IsAfterTimeout : DismissPayloadContext.IsFromAdvance);
                while (IsBusy) yield return null;
                Hide();
            }
        }
        finally
        {
            // Also when a listener fails or the box is destroyed: nobody shall wait for ever, and the game must not stand still.
            Hide();
        }
    }

    /// <summary>Why the next payload comes; null: nothing asks for one yet.</summary>
    sealed class Reason
    {
        public DisplayPayloadContext? ForNext;
    }

    /// <summary>Runs until the box has to go: nothing is left, or nothing new may come.</summary>
    IEnumerator Show(Reason reason)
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
            var shown = currentPayload!;
            if (shown.SkipInformation != null)
            {
                AdvanceToEnd(AdvancePayloadContext.IsFromInterrupt, shown.SkipInformation);
                reason.ForNext = DisplayPayloadContext.IsFromInterrupt;
            }
            UpdatePause();
            LensUtilities.FlushLens(ref sequenceBlocker);
            if (TakeAdvance() && !shown.Payload.BlocksAdvancement) reason.ForNext = DisplayPayloadContext.IsFromAdvance;
            if (IsBusy) finishedSequenceTimestamp = null;
            else
            {
                finishedSequenceTimestamp ??= World.Time.UnscaledNow;
                if (World.Time.UnscaledNow > finishedSequenceTimestamp + shown.Payload.DurationLimitAfterAppearance)
                    reason.ForNext = DisplayPayloadContext.IsAfterTimeout;
            }

            if (IsBusy || reason.ForNext == null) yield return null;
            else if (blockDisplayingNewPayloadsManager.AnyLensesExist() || pending.Count == 0) yield break;
        }
    }

    /// <summary>Skips what is marked for it at the front. False: nothing was left, and the present payload stays the last one.</summary>
    bool TryDrawNextPayload(DisplayPayloadContext reason)
    {
        currentPayload?.Finish();
        skippedInfo = null;
        while (pending.Count > 0 && pending[0].SkipInformation is { } information)
        {
            var skipped = pending[0];
            pending.RemoveAt(0);
            skipped.Finish();
            (skippedInfo ??= new()).SkippedPayloads.Add(new(skipped.Payload, information));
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

    /// <summary>True: the player tapped and everything had appeared already.</summary>
    bool TakeAdvance()
    {
        if (pendingAdvanceDialog is not { } information) return false;
        pendingAdvanceDialog = null;
        // The text was complete in the very frame of the tap, which was still meant for it.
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
        var last = currentPayload;
        // A tap on the box that was leaving isn't meant for the next line.
        (currentPayload, pendingAdvanceDialog) = (null, null);
        UpdatePause();
        state.UpdateValue(DialogQueueState.Hidden);
        last?.Finish();
    }

    void UpdatePause()
    {
        if (currentPayload is { Payload.PausesGame: true }) pauseGameLens ??= pauseGameService?.PauseGame();
        else LensUtilities.FlushLens(ref pauseGameLens);
    }
}
