/*
 * Supplies a dialogue queue with a box, names and portraits that are set on this component.
 * InstallBindings binds the queue through a sub-container made from Template, and adds two
 * factories: one gives a speaker's id as the name, the other calls Create. Create looks the id up
 * in Portraits and builds an image under the given parent, wrapped in an object that can turn or
 * destroy it.
 */
namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Binds a dialogue box whose speakers have their ids as names, and the portraits that are authored here.</summary>
public sealed class DialogQueueTestInstaller : InstallerComponent
{
    [Authored] public SceneObject Template = null!;
    [Authored] public List<DialogQueueTestPortrait> Portraits = [];

    public override void InstallBindings()
    {
        Container.Bind<DialogQueue>().ToSubContainer(container => container.Bind<DialogQueue>().ToContextOfTemplate(Template).Single()).Single();
        Container.BindFactory<DialogNameDisplayer.NameFactory>().ToMethod<CharacterPortraitId, string?>(static (_, id) => id.CharacterId);
        Container.BindFactory<DialogPortraitDisplayer.ArtFactory>()
            .ToMethod<UIRect, CharacterPortraitId, ICharacterPortrait?>((_, parent, id) => Create(parent, id));
    }

    DialogQueueTestCharacterPortrait? Create(UIRect parent, CharacterPortraitId id)
    {
        // An id without an entry gives null instead of a portrait. If two entries share an id, the
        // first one counts.
        if (Portraits.Find(portrait => portrait.PortraitId == id.CharacterId) is not { } definition) return null;
        var image = parent.Object.CreateChild("Portrait", isRect: true).Add<Image>(image => (image.Sprite, image.PreserveAspect) = (definition.Sprite, true));
        image.Rect.FillParentContainer();
        var portrait = new DialogQueueTestCharacterPortrait(image);
        portrait.ChangeOrientation(side: id.OrientedRight);
        return portrait;
    }

    public sealed class DialogQueueTestPortrait
    {
        [Authored] public string PortraitId = "";
        [Authored] public Sprite Sprite = null!;
    }

    public sealed class DialogQueueTestCharacterPortrait(Image image) : ICharacterPortrait
    {
        public Image Image => image;

        /// <summary>
        /// Exactly CharacterPortraitId.Right mirrors the picture, with an x scale of -1. Null or
        /// any other text leaves it unmirrored.
        /// </summary>
        public void ChangeOrientation(string? side) =>
            image.Transform.LocalScale = new(side == CharacterPortraitId.Right ? -1 : 1, 1, 1);

        public void Finish() => image.Object.Destroy();
    }
}
