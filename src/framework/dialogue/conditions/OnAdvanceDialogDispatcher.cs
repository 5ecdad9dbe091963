using Kestra.Vantrel.Util;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Answers every tap that the dialogue took, and its end, unless that came by itself after a while.</summary>
public sealed class OnAdvanceDialogDispatcher : Component, IDisplayDialogListener, IAdvanceToEndOfDialogListener, IDismissDialogListener
{
    [Authored] public List<IActionResponder> responders = [];

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue) => DispatchIf(evt.Context == DisplayPayloadContext.IsFromAdvance);

    public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue) =>
        DispatchIf(evt.Context == AdvancePayloadContext.IsFromAdvance);

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => DispatchIf(evt.Context == DismissPayloadContext.IsFromAdvance);

    void DispatchIf(bool tapped)
    {
        if (tapped) responders.DispatchEvent(null);
    }
}
