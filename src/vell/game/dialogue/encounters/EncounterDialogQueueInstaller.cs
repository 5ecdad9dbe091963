/*
 * Connects the dialogue queue, the controller that fills it and the portraits of the speakers. The
 * queue comes from a sub-container made from Template, and the controller generates its lines into
 * that queue. When a DialogPortraitDisplayer meets a new speaker, its ArtFactory calls
 * CreatePortrait, which builds a picture and a name under the displayer's rect. The returned
 * portrait owns these two objects until Finish.
 */
using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace GRB.Dialog;

/// <summary>
/// Binds a simple dialogue, which shows each speaker's small picture with the name on it. The battles of the game use a
/// <see cref="Vell.Game.Dialogue.VellDialogSystemInstaller"/> instead.
/// </summary>
public sealed class EncounterDialogQueueInstaller : InstallerComponent
{
    [Authored] public SceneObject Template = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly VellScriptableDatabase database = null!;

    public override void InstallBindings()
    {
        Container.Bind<DialogQueue>().ToSubContainer(container => container.Bind<DialogQueue>().ToContextOfTemplate(Template).Single());
        Container.Bind<ChainedLocalizedDialogQueueController>()
            .ToComponentOfTemplate(ChainedLocalizedDialogQueueController.Template).Single().Eager();
        // Serves DialogPortraitDisplayer only, as EncounterDialogPortraitDisplayer has an
        // ArtFactory type of its own.
        Container.BindFactory<DialogPortraitDisplayer.ArtFactory>()
            .ToMethod<UIRect, CharacterPortraitId, ICharacterPortrait?>((_, rect, id) => CreatePortrait(rect, id));
    }

    /// <summary>Returns null if the character doesn't exist or has no picture.</summary>
    EncounterDialogCharacterPortrait? CreatePortrait(UIRect rect, CharacterPortraitId id)
    {
        if (database.GetCharacterBase(id.CharacterId) is not { } speaker) return null;
        // Both checks come before the first child is created, so a null result leaves nothing
        // behind in the rect.
        if (new AssetRetrievalService().LoadAssetFromWeakReference<Sprite>(speaker.SimpleWeakAsset) is not { } sprite) return null;
        var image = rect.Object.CreateChild("Portrait", isRect: true).Add<Image>(image => (image.Sprite, image.PreserveAspect) = (sprite, true));
        Snitch.Log("EncounterDialogQueueInstaller: Base: " + speaker.LocalizedNameID);
        string name = localizationHelper.GetLocalizedString(speaker.LocalizedNameID, nameof(LocalizedTextCategory.content));
        // The name is a sibling of the image, not its child, so that mirroring the image leaves
        // the letters readable.
        var text = rect.Object.CreateChild("Name", isRect: true).Add<Label>(label => (label.Text, label.Style, label.VerticalAlign) = (name, TextStyles.Display(100), TextVerticalAlign.Bottom));
        image.Rect.FillParentContainer();
        text.Rect.FillParentContainer();
        var portrait = new EncounterDialogCharacterPortrait(image, text);
        // Right gives a horizontal scale of -1, which mirrors the picture; any other value, null
        // included, gives 1.
        portrait.ChangeOrientation(id.OrientedRight);
        return portrait;
    }

    public sealed class EncounterDialogCharacterPortrait(Image image, Label text) : ICharacterPortrait
    {
        public Image Image => image;
        public Label Text => text;

        /// <param name="orientedRight">The side on which the portrait stands, for example <see cref="CharacterPortraitId.Right"/>.</param>
        public void ChangeOrientation(string? orientedRight) =>
            image.Transform.LocalScale = new(orientedRight == CharacterPortraitId.Right ? -1 : 1, 1, 1);

        public void Finish()
        {
            // The rect itself stays, because the displayer uses it again for the next speaker.
            image.Object.Destroy();
            text.Object.Destroy();
        }
    }
}
