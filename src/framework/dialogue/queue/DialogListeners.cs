using Kestra.Vantrel.Util;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

// The parts of a dialogue box. They answer by adding steps to the sequence, for which the queue waits.

public interface IDisplayDialogListener
{
    void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue);
}

/// <summary>Brings what is shown to its end at once. An interrupted line asks for it in every frame until all steps are done.</summary>
public interface IAdvanceToEndOfDialogListener
{
    void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue);
}

public interface IDismissDialogListener
{
    void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue);
}

/// <param name="SkippedInfo">What was thrown away on the way to this payload; null: nothing.</param>
public readonly record struct DisplayPayloadInfo(DisplayPayloadContext Context, DialogPayload Payload, SkippedPayloadInfo? SkippedInfo);

public readonly record struct AdvanceToEndOfDialogInfo(AdvancePayloadContext Context, DialogPayload Payload, IVantrelWrapper SkipInformation);

public readonly record struct DismissDialogQueueInfo(DismissPayloadContext Context, DialogPayload FinalPayload);

public enum DisplayPayloadContext
{
    IsFirstShown = 0,
    IsAfterTimeout = 1,
    IsFromInterrupt = 2,
    IsFromAdvance = 3,
}

public enum AdvancePayloadContext
{
    IsFromInterrupt = 0,
    IsFromAdvance = 1,
}

public enum DismissPayloadContext
{
    IsAfterTimeout = 0,
    IsFromAdvance = 1,
}

/// <summary>Payloads that never were shown, in their order.</summary>
public sealed class SkippedPayloadInfo
{
    public readonly record struct SkippedPayloadItem(DialogPayload SkippedPayload, IVantrelWrapper SkipInformation);

    public List<SkippedPayloadItem> SkippedPayloads { get; } = [];
}
