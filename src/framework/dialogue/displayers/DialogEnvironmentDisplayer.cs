/*
 * Creates the background and stadium for the environment id in a line's information, and keeps
 * them until the id changes, a line has none or the queue is dismissed. OnDisplayPayload compares
 * the id with currentId, and CleanAll finishes both objects and forgets the id.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the background of the current line and its stadium, the ground on which the speakers stand. "Portrait" in the names means these two.</summary>
public sealed class DialogEnvironmentDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener, IDismissDialogListener
{
    public sealed class ArtFactoryBG : Factory<UIRect, EnvironmentBackgroundId, IEnvironmentBackground?>;
    public sealed class ArtFactoryStadium : Factory<UIRect, EnvironmentBackgroundId, IEnvironmentStadium?>;

    [Authored] public UIRect BackgroundPortraitParent = null!;
    [Authored] public UIRect StadiumPortraitParent = null!;

    /// <summary>Active while there is a background.</summary>
    [Authored] public List<SceneObject> ActiveWhenPortraitPresent = [];

    /// <summary>
    /// Without this factory there is no background, so the objects in ActiveWhenPortraitPresent are
    /// inactive after each line, even if a stadium is shown.
    /// </summary>
    [InjectOptional] readonly ArtFactoryBG? artFactoryBG;
    [InjectOptional] readonly ArtFactoryStadium? artFactoryStadium;

    EnvironmentBackgroundId? currentId;
    IEnvironmentBackground? currentBG;
    IEnvironmentStadium? currentStadium;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        if (!evt.Payload.Information.TryResolve<EnvironmentBackgroundId>(out var id, optional: true)) CleanAll();
        else if (currentId != id)
        {
            CleanAll();
            // Kept even if the factories return null, so the next line with the same id doesn't
            // try to create them again.
            currentId = id;
            currentBG = artFactoryBG?.Create(BackgroundPortraitParent, id);
            currentStadium = artFactoryStadium?.Create(StadiumPortraitParent, id);
        }
        ActiveWhenPortraitPresent.SetAllActive(currentBG != null);
    }

    public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => queue.RunLast(nameof(DialogEnvironmentDisplayer), CleanAll);

    void CleanAll()
    {
        currentBG?.Finish();
        currentStadium?.Finish();
        (currentBG, currentStadium, currentId) = (null, null, null);
    }
}
