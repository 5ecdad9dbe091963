namespace Kestra.Vantrel.Dialog.Test;

/// <summary>A dialogue box whose speakers are called by their ids and look as they are authored here.</summary>
public sealed class DialogQueueTestInstaller : InstallerComponent
{
    [Authored] public SceneObject Template = null!;
    [Authored] public List<DialogQueueTestPortrait> Portraits = [];

    public override void InstallBindings()
    {
        Container.Bind<DialogQueue>().ToSubContainer(own => own.Bind<DialogQueue>().ToContextOfTemplate(Template).Single()).Single();
        Container.BindFactory<DialogNameDisplayer.NameFactory>().ToMethod<CharacterPortraitId, string?>(static (_, id) => id.CharacterId);
        Container.BindFactory<DialogPortraitDisplayer.ArtFactory>()
            .ToMethod<UIRect, CharacterPortraitId, ICharacterPortrait?>((_, parent, id) => Create(parent, id));
    }

    DialogQueueTestCharacterPortrait? Create(UIRect parent, CharacterPortraitId id)
    {
        if (Portraits.Find(portrait => portrait.PortraitId == id.CharacterId) is not { } known) return null;
        var image = parent.Object.CreateChild("Portrait", isRect: true).Add<Image>(image => (image.Sprite, image.PreserveAspect) = (known.Sprite, true));
        image.Rect.FillParentContainer();
        var made = new DialogQueueTestCharacterPortrait(image);
        made.ChangeOrientation(id.OrientedRight);
        return made;
    }

    public sealed class DialogQueueTestPortrait
    {
        [Authored] public string PortraitId = "";
        [Authored] public Sprite Sprite = null!;
    }

    public sealed class DialogQueueTestCharacterPortrait(Image image) : ICharacterPortrait
    {
        public Image Image => image;

        public void ChangeOrientation(string? orientedRight) =>
            image.Transform.LocalScale = new(orientedRight == CharacterPortraitId.Right ? -1 : 1, 1, 1);

        public void Finish() => image.Object.Destroy();
    }
}
