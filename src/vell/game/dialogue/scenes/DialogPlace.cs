/*
 * Builds one half of a place as a stack of images, the far layers through Background and the near
 * ones through Ground. Both call Create, which turns the id into an asset name, takes the name of
 * the art from that asset and loads one sprite per layer.
 */
using Kestra.Vantrel.Dialog;

namespace Vell.Game.Dialogue;

/// <summary>The place that a line names, as a picture. Places are named by their ids.</summary>
public sealed class DialogPlace(SceneObject picture) : IEnvironmentBackground, IEnvironmentStadium
{
    static readonly string[] background = ["0_sky", "1_far", "2_mid"], ground = ["3_ground", "4_front"];

    public void Finish() => picture.Destroy();

    public static DialogPlace? Background(UIRect rect, EnvironmentBackgroundId id) => Create(rect, id.backgroundID, background);
    /// <summary>
    /// With the background "old_town", a stadium of "auto" or null gives the ground of "old_town",
    /// while "none" gives no ground.
    /// </summary>
    public static DialogPlace? Ground(UIRect rect, EnvironmentBackgroundId id) => Create(rect, id.stadiumID is "auto" or null ? id.backgroundID : id.stadiumID, ground);

    static DialogPlace? Create(UIRect rect, string? place, string[] layers)
    {
        if (place is null or "auto" or "none") return null;
        var resources = World.Current.Resources;
        // The id "old_town" becomes the file name "OldTown".
        string file = string.Concat(place.Split('_').Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));
        var environment = resources.Load<EnvironmentScriptable>("ScriptableObjects/Environments/" + file);
        // A path that ends in "/OldTown" gives "oldtown", and so the sprite "oldtown_0_sky".
        string art = environment.EnvironmentTemplateWeakReference.AbsoluteAssetPath.Split('/')[^1].ToLowerInvariant();
        var picture = rect.Object.CreateChild("Place", isRect: true);
        ((UIRect)picture.Transform).FillParentContainer();
        foreach (string layer in layers)
        {
            var image = picture.CreateChild(layer, isRect: true).Add<Image>(image => (image.Sprite, image.RaycastTarget) = (resources.Load<Sprite>($"kit/backgrounds/{art}_{layer}"), false));
            image.Rect.FillParentContainer();
        }
        return new(picture);
    }
}
