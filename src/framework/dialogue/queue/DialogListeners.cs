using Kestra.Vantrel.Util;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

// The parts of a dialogue box implement these interfaces. The dialogue queue waits for the steps that they add to the sequence.

public interface IDisplayDialogListener
{
    /// <summary>Called when a line of dialogue is shown.</summary>
    void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue);
}

/// <summary>Completes the current line at once. While a line is interrupted, this is called in every frame until all steps have finished.</summary>
public interface IAdvanceToEndOfDialogListener
{
    void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue);
}

public interface IDismissDialogListener
{
    void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue);
}

/// <param name="SkippedInfo">The payloads that were skipped before this one. Null if there were none.</param>
public readonly record struct DisplayPayloadInfo(DisplayPayloadContext Context, DialogPayload Payload, SkippedPayloadInfo? SkippedInfo);

/// <param name="SkipInformation">Data from the code that skips the payload. Empty after a tap.</param>
public readonly record struct AdvanceToEndOfDialogInfo(AdvancePayloadContext Context, DialogPayload Payload, IVantrelWrapper SkipInformation);

public readonly record struct DismissDialogQueueInfo(DismissPayloadContext Context, DialogPayload FinalPayload);

/// <summary>Why a payload appears: it is the first in a hidden box, or the previous one timed out, was interrupted or was tapped away.</summary>
public enum DisplayPayloadContext
{
    IsFirstShown = 0,
    IsAfterTimeout = 1,
    IsFromInterrupt = 2,
    IsFromAdvance = 3,
}

/// <summary>Why a payload has to be completed at once: code has requested its end (an interruption), or the player has tapped.</summary>
public enum AdvancePayloadContext
{
    IsFromInterrupt = 0,
    IsFromAdvance = 1,
}

/// <summary>How the last payload ended.</summary>
public enum DismissPayloadContext
{
    IsAfterTimeout = 0,

    /// <summary>By a tap or an interruption.</summary>
    IsFromAdvance = 1,
}

/// <summary>Payloads that were skipped without being shown, in their order.</summary>
public sealed class SkippedPayloadInfo
{
    public readonly record struct SkippedPayloadItem(DialogPayload SkippedPayload, IVantrelWrapper SkipInformation);

    public List<SkippedPayloadItem> SkippedPayloads { get; } = [];
}
