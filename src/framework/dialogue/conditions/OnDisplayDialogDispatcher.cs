/*
 * Maps the context in which a line appears to one of three authored switches, and dispatches to
 * the responders if that switch is on.
 */
using Kestra.Vantrel.Util;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Triggers its responders when a line appears without a tap.</summary>
public sealed class OnDisplayDialogDispatcher : Component, IDisplayDialogListener
{
    [Authored] public bool OnWindowAppear = true;
    [Authored] public bool OnInterrupt = true;
    [Authored] public bool AfterTimeout = true;
    [Authored] public List<IActionResponder> responders = [];

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        // Other contexts give false, among them IsFromAdvance, to which OnAdvanceDialogDispatcher
        // responds instead.
        bool shouldDispatch = evt.Context switch
        {
            DisplayPayloadContext.IsFirstShown => OnWindowAppear,
            DisplayPayloadContext.IsFromInterrupt => OnInterrupt,
            DisplayPayloadContext.IsAfterTimeout => AfterTimeout,
            _ => false,
        };
        if (shouldDispatch) responders.DispatchEvent(payload: null);
    }
}
