/*
 * Keeps one portrait under PortraitParent in step with the line on display: a line with a
 * CharacterPortraitId gets its portrait from the factory, and a line without one, or the dismissal
 * of the queue, finishes it.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows who speaks, for as long as nobody else does.</summary>
public sealed class DialogPortraitDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener, IDismissDialogListener
{
    public sealed class ArtFactory : Factory<UIRect, CharacterPortraitId, ICharacterPortrait?>;

    [Authored] public UIRect PortraitParent = null!;
    [Authored] public List<SceneObject> ActiveWhenPortraitPresent = [];

    [InjectOptional] readonly ArtFactory? artFactory;

    CharacterPortraitId? currentId;
    ICharacterPortrait? currentPortrait;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        if (!evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true)) CleanAll();
        else
        {
            // Further lines by the same character keep the portrait. If the factory returned null,
            // currentId still matches, so it isn't asked again.
            if (currentId?.CharacterId != id.CharacterId)
            {
                currentPortrait?.Finish();
                currentPortrait = artFactory?.Create(PortraitParent, id);
            }
            currentId = id;
        }
        ActiveWhenPortraitPresent.SetAllActive(currentPortrait != null);
    }

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => CleanAll();

    void CleanAll()
    {
        currentPortrait?.Finish();
        (currentPortrait, currentId) = (null, null);
        // In this class only SetAllActive turns this object on again, so the templates also list
        // it in ActiveWhenPortraitPresent.
        PortraitParent.Object.SetActive(false);
    }
}
