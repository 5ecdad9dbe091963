/*
 * Looks up a name for the speaker of each displayed line and writes it to the label, or clears the
 * label if there is none. SetAllActive, which other dialogue components use too, then switches the
 * dependent objects.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the speaker's name.</summary>
public sealed class DialogNameDisplayer : VantrelInitializableBehaviour, IDisplayDialogListener
{
    public sealed class NameFactory : Factory<CharacterPortraitId, string>;

    [Authored] public Label Text = null!;
    [Authored] public List<SceneObject> ActiveWhenNamePresent = [];

    [InjectOptional] readonly NameFactory? nameFactory;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        // An empty name from the factory isn't null, so the dependent objects are still activated
        // for it.
        string? name = nameFactory != null && evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true) ? nameFactory.Create(id) : null;
        Text.Text = name ?? "";
        ActiveWhenNamePresent.SetAllActive(name != null);
    }
}

static class SceneObjectListExtensions
{
    public static void SetAllActive(this List<SceneObject> objects, bool active)
    {
        foreach (var sceneObject in objects)
            if (sceneObject.IsActive != active) sceneObject.SetActive(active);
    }
}
