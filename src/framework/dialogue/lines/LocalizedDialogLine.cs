using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>One authored line, to be adjusted before it is queued.</summary>
public sealed class LocalizedDialogLine(string localizationId)
{
    public bool BlocksAdvancement;

    /// <summary>Cuts short what its queue shows.</summary>
    public bool Interrupts;
    public bool Pauses;
    public bool SmallSpeaker;

    /// <summary>Seconds that the line stays once it is there; null: until it is tapped.</summary>
    public float? DurationLimitAfterRollout;
    public DialogQueue? InQueue;
    public DialogMarkupText MarkupText;
    public CharacterPortraitId? PortraitId;

    public string LocalizationId { get; } = localizationId;

    /// <summary>More for the parts of the box; hides text and portrait of the same type.</summary>
    public ActionBindings ExtraBindings { get; } = new();

    public IPendingDialog Enqueue()
    {
        IVantrelWrapper content = PortraitId is { } portrait
            ? new BasicActionResponse<DialogMarkupText, CharacterPortraitId>(MarkupText, portrait)
            : new BasicActionResponse<DialogMarkupText>(MarkupText);
        var information = new CompoundActionResponse(content, ExtraBindings);
        var payload = new DialogPayload(BlocksAdvancement, Pauses, SmallSpeaker, DurationLimitAfterRollout, information);
        return Interrupts ? InQueue!.EnqueueInterruptingDialog(payload) : InQueue!.EnqueueDialog(payload);
    }
}
