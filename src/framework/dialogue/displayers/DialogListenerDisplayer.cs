/*
 * Remembers the latest speaker and, when a different character speaks from the other side, shows
 * the one before as the listener. Lines without a portrait id, and further lines by the same
 * character, leave the picture as it is. Show alone creates and finishes the portrait.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Keeps the one who spoke before in the picture, as the one who listens now.</summary>
public sealed class DialogListenerDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener, IDismissDialogListener
{
    [Authored] public UIRect PortraitParent = null!;

    [InjectOptional] readonly DialogPortraitDisplayer.ArtFactory? artFactory;

    CharacterPortraitId? speaker, listener;
    ICharacterPortrait? portrait;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        if (!evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true)) return;
        var before = speaker;
        // Updated even if the same character speaks again, so that the next comparison uses the
        // side on which they stood last.
        speaker = id;
        if (before == null || before.Value.CharacterId == id.CharacterId) return;
        // Two who stand on one side take turns there.
        Show(before.Value.OrientedRight == id.OrientedRight ? null : before);
    }

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => queue.RunLast(nameof(DialogListenerDisplayer), () =>
    {
        speaker = null;
        Show(null);
    });

    void Show(CharacterPortraitId? next)
    {
        if (next == listener) return;
        portrait?.Finish();
        listener = next;
        portrait = next == null ? null : artFactory?.Create(PortraitParent, next.Value);
    }
}
