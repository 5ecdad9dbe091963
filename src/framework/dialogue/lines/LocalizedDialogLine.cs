using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>An authored line of dialogue, which can be adjusted before it is queued.</summary>
public sealed class LocalizedDialogLine(string localizationId)
{
    /// <summary>Whether the line can't be tapped away.</summary>
    public bool BlocksAdvancement;

    /// <summary>Whether the line interrupts its queue: the current line ends early, and all waiting ones are skipped.</summary>
    public bool Interrupts;

    /// <summary>Whether the game is paused while the line is shown.</summary>
    public bool Pauses;

    /// <summary>Whether the speaker takes up less space than usual.</summary>
    public bool SmallSpeaker;

    /// <summary>How long the line stays after its text has appeared, in seconds. Null to wait for a tap.</summary>
    public float? DurationLimitAfterRollout;

    /// <summary>The queue that shows the line. Must be set before <see cref="Enqueue"/> is called.</summary>
    public DialogQueue? InQueue;
    public DialogMarkupText MarkupText;
    public CharacterPortraitId? PortraitId;

    public string LocalizationId { get; } = localizationId;

    /// <summary>Additional information for the parts of the dialogue box. Overrides the text and portrait if it contains values of the same type.</summary>
    public ActionBindings ExtraBindings { get; } = new();

    public IPendingDialog Enqueue()
    {
        // Despite their names, these types are general payloads, and not only for responses to an action.
        IVantrelWrapper content = PortraitId is { } portrait
            ? new BasicActionResponse<DialogMarkupText, CharacterPortraitId>(MarkupText, portrait)
            : new BasicActionResponse<DialogMarkupText>(MarkupText);
        var information = new CompoundActionResponse(content, ExtraBindings);
        var payload = new DialogPayload(BlocksAdvancement, Pauses, SmallSpeaker, DurationLimitAfterRollout, information);
        return Interrupts ? InQueue!.EnqueueInterruptingDialog(payload) : InQueue!.EnqueueDialog(payload);
    }
}
