using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Keeps showing the previous speaker, who is now the listener.</summary>
public sealed class DialogPreviousSpeakerDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener, IDismissDialogListener
{
    [Authored] public UIRect PortraitParent = null!;

    [InjectOptional] readonly DialogPortraitDisplayer.ArtFactory? artFactory;

    CharacterPortraitId? speaker, listener;
    ICharacterPortrait? portrait;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        if (!evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true)) return;
        var previousSpeaker = speaker;
        speaker = id;
        if (previousSpeaker == null || previousSpeaker.Value.CharacterId == id.CharacterId) return;
        // Characters on the same side share one place, so only the speaker is shown.
        Show(previousSpeaker.Value.OrientedRight == id.OrientedRight ? null : previousSpeaker);
    }

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => queue.RunLast(nameof(DialogPreviousSpeakerDisplayer), () =>
    {
        speaker = null;
        Show(null);
    });

    void Show(CharacterPortraitId? newListener)
    {
        if (newListener == listener) return;
        portrait?.Finish();
        listener = newListener;
        portrait = newListener == null ? null : artFactory?.Create(PortraitParent, newListener.Value);
    }
}
