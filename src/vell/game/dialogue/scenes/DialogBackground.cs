using Kestra.Vantrel.Dialog;

namespace Vell.Game.Dialogue;

/// <summary>The battlefield that a dialogue line names, as a picture in two parts: the far layers and the near ones.</summary>
public sealed class DialogBackground(SceneObject picture) : IEnvironmentBackground, IEnvironmentStadium
{
    static readonly string[] farLayers = ["0_sky", "1_far", "2_mid"], nearLayers = ["3_ground", "4_front"];

    public void Finish() => picture.Destroy();

    /// <summary>Returns null if the line names no place.</summary>
    internal static DialogBackground? ShowFar(UIRect rect, EnvironmentBackgroundId id, VellScriptableDatabase database) => Show(rect, id.backgroundID, farLayers, database);

    /// <summary>Shows the ground of the same battlefield as the background, unless the line names another one.</summary>
    internal static DialogBackground? ShowNear(UIRect rect, EnvironmentBackgroundId id, VellScriptableDatabase database) =>
        Show(rect, id.stadiumID == CharacterPortraitId.Auto ? id.backgroundID : id.stadiumID, nearLayers, database);

    static DialogBackground? Show(UIRect rect, string? environmentId, string[] layers, VellScriptableDatabase database)
    {
        if (environmentId is null or CharacterPortraitId.Auto or VellDialogService.None) return null;
        if (database.GetEnvironmentsBase(environmentId) is not { } environment)
        {
            Snitch.LogError($"A dialogue line takes place in '{environmentId}', but no file in ScriptableObjects/Environments has this 'baseID'");
            return null;
        }
        string art = environment.EnvironmentTemplateWeakReference.AbsoluteAssetPath.Split('/')[^1].ToLowerInvariant();
        var picture = rect.Object.CreateChild("Place", isRect: true);
        ((UIRect)picture.Transform).FillParentContainer();
        foreach (string layer in layers)
            picture.CreateChild(layer, isRect: true).Add<Image>(image =>
                (image.Sprite, image.RaycastTarget) = (picture.World.Resources.Load<Sprite>($"kit/backgrounds/{art}_{layer}"), false)).Rect.FillParentContainer();
        return new(picture);
    }
}
