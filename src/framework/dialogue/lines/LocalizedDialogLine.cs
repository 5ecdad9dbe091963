using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>An authored line of dialogue, which can be adjusted before it is queued.</summary>
public sealed class LocalizedDialogLine(string localizationId)
{
    public bool BlocksAdvancement;

    /// <summary>Whether the line interrupts its queue: the current line ends early, and all waiting ones are skipped.</summary>
    public bool Interrupts;
    public bool Pauses;
    public bool SmallSpeaker;

    /// <summary>How long the line stays after its text has appeared, in seconds. Null to wait for a tap.</summary>
    public float? DurationLimitAfterRollout;
    public DialogQueue? InQueue;
    public DialogMarkupText MarkupText;
    public CharacterPortraitId? PortraitId;

    public string LocalizationId { get; } = localizationId;

    /// <summary>Additional information for the parts of the dialogue box. Overrides the text and portrait if it contains values of the same type.</summary>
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
