using Kestra.Vantrel.Util;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Triggers its responders when a tap advances the dialogue, and when the dialogue ends, unless this is due to a time limit.</summary>
public sealed class OnAdvanceDialogDispatcher : Component, IDisplayDialogListener, IAdvanceToEndOfDialogListener, IDismissDialogListener
{
    [Authored] public List<IActionResponder> responders = [];

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue) => DispatchIf(evt.Context == DisplayPayloadContext.IsFromAdvance);

    public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue) =>
        DispatchIf(evt.Context == AdvancePayloadContext.IsFromAdvance);

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => DispatchIf(evt.Context == DismissPayloadContext.IsFromAdvance);

    void DispatchIf(bool isFromAdvance)
    {
        if (isFromAdvance) responders.DispatchEvent(payload: null);
    }
}
