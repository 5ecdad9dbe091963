using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows a speaker's portrait until another character speaks.</summary>
public abstract class SpeakerDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener, IDismissDialogListener
{
    [Authored] public UIRect PortraitParent = null!;

    /// <summary>Has to include the portrait's parent: it is deactivated when there is no speaker, and only this list activates it again.</summary>
    [Authored] public List<SceneObject> ActiveWhenPortraitPresent = [];

    CharacterPortraitId? currentId;
    ICharacterPortrait? currentPortrait;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        if (!evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true)) CleanAll();
        else
        {
            if (currentId?.CharacterId != id.CharacterId)
            {
                Remove();
                currentPortrait = Create(id);
            }
            currentId = id;
        }
        ActiveWhenPortraitPresent.SetAllActive(currentPortrait != null);
    }

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => queue.RunLast(nameof(SpeakerDisplayer), CleanAll);

    /// <summary>Creates the speaker's portrait. Null if there is none.</summary>
    protected abstract ICharacterPortrait? Create(CharacterPortraitId id);

    protected virtual void Remove()
    {
        currentPortrait?.Finish();
        currentPortrait = null;
    }

    void CleanAll()
    {
        Remove();
        currentId = null;
        PortraitParent.Object.SetActive(false);
    }
}
