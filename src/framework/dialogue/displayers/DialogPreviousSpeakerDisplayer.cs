/*
 * Tracks who spoke last and keeps that portrait up while a character on the other side speaks.
 * OnDisplayPayload works out whom to show, and Show swaps the portrait only if that differs from
 * shownCharacter.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Keeps showing the previous speaker while another character speaks.</summary>
public sealed class DialogPreviousSpeakerDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener, IDismissDialogListener
{
    [Authored] public UIRect PortraitParent = null!;

    [InjectOptional] readonly DialogPortraitDisplayer.ArtFactory? artFactory;

    CharacterPortraitId? currentSpeaker, shownCharacter;
    ICharacterPortrait? portrait;

    /// <summary>
    /// If A speaks on the left and then B on the right, A is shown. If C follows on the right, B is
    /// the previous speaker but on the same side, so A's portrait is finished and none replaces it.
    /// </summary>
    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        if (!evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true)) return;
        var previousSpeaker = currentSpeaker;
        currentSpeaker = id;
        if (previousSpeaker == null || previousSpeaker.Value.CharacterId == id.CharacterId) return;
        // Characters on the same side share one place, so only the speaker is shown.
        Show(previousSpeaker.Value.OrientedRight == id.OrientedRight ? null : previousSpeaker);
    }

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => queue.RunLast(nameof(DialogPreviousSpeakerDisplayer), () =>
    {
        // Otherwise the first line of the next dialogue could bring back the last speaker of this
        // one.
        currentSpeaker = null;
        Show(character: null);
    });

    void Show(CharacterPortraitId? character)
    {
        if (character == shownCharacter) return;
        portrait?.Finish();
        shownCharacter = character;
        portrait = character == null ? null : artFactory?.Create(PortraitParent, character.Value);
    }
}
