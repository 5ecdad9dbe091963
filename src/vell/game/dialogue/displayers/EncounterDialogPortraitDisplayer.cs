/*
 * Pairs the portrait of the speaking character with a camera focus, held as a lens, and replaces
 * both when a line names another character. A line without a CharacterPortraitId and the dismissal
 * of the queue end both through CleanAll.
 */
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows who speaks and has the camera look there.</summary>
public sealed class EncounterDialogPortraitDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener, IDismissDialogListener
{
    public sealed class ArtFactory : Factory<UIRect, CharacterPortraitId, ICharacterPortrait?>;

    [Authored] public UIRect PortraitParent = null!;
    [Authored] public List<SceneObject> ActiveWhenPortraitPresent = [];

    [InjectOptional] readonly ArtFactory? artFactory;
    [InjectOptional] readonly ICharacterFocusSystem? focusSystem;

    CharacterPortraitId? currentId;
    ICharacterPortrait? currentPortrait;
    ILens? focusLens;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        if (!evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true)) CleanAll();
        else
        {
            if (currentId?.CharacterId != id.CharacterId)
            {
                // The old focus ends before the new one is requested, so the two don't overlap.
                LensUtilities.FlushLens(ref focusLens);
                currentPortrait?.Finish();
                currentPortrait = artFactory?.Create(PortraitParent, id);
                // The focus doesn't depend on the portrait: a character without art is focused,
                // too.
                focusLens = focusSystem?.TryFocusCharacter(id);
            }
            currentId = id;
        }
        ActiveWhenPortraitPresent.SetAllActive(currentPortrait != null);
    }

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => CleanAll();

    /// <summary>
    /// The focus acts outside this object, so it has to be released even if the component is
    /// destroyed in the middle of a dialogue.
    /// </summary>
    protected override void Destroyed() => LensUtilities.FlushLens(ref focusLens);

    void CleanAll()
    {
        currentPortrait?.Finish();
        (currentPortrait, currentId) = (null, null);
        PortraitParent.Object.SetActive(false);
        LensUtilities.FlushLens(ref focusLens);
    }
}
