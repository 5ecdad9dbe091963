using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;

namespace Vell.Game.Dialogue;

/// <summary>Gives a scene its dialogue box, with the heroes' names and pictures.</summary>
public sealed class VellDialogSystemInstaller : InstallerComponent
{
    [Authored] public SceneObject Template = null!;
    [Authored] public int layerSortOrder;

    [Inject] readonly VellScriptableDatabase database = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    public override void InstallBindings()
    {
        Container.Bind<DialogQueue>().ToSubContainer(own =>
        {
            own.Bind<SortingLayerOverride>().ToInstance(new(layerSortOrder));
            own.Bind<DialogQueue>().ToContextOfTemplate(Template).Single();
        });
        Container.BindFactory<DialogNameDisplayer.NameFactory>().ToMethod<CharacterPortraitId, string?>((_, id) => NameOf(id));
        Container.Bind<VellDialogService>().Single();
        Container.BindFactory<DialogEnvironmentDisplayer.ArtFactoryBG>().ToMethod<UIRect, EnvironmentBackgroundId, IEnvironmentBackground?>((_, rect, id) => DialogPlace.Background(rect, id));
        Container.BindFactory<DialogEnvironmentDisplayer.ArtFactoryStadium>().ToMethod<UIRect, EnvironmentBackgroundId, IEnvironmentStadium?>((_, rect, id) => DialogPlace.Ground(rect, id));
        Container.Bind<DialogQueue>().Id(VellDialogService.MasterRumpus).ToSubContainer(own =>
        {
            own.Bind<SortingLayerOverride>().ToInstance(new(layerSortOrder));
            own.Bind<DialogQueue>().ToContextOfTemplate(World.Current.Resources.Load<SceneObject>(DialogBoxTemplate.SecondPath)).Single();
        });
        Container.BindFactory<EncounterDialogPortraitDisplayer.ArtFactory>().ToMethod<UIRect, CharacterPortraitId, ICharacterPortrait?>((_, rect, id) => SmallPortrait.Create(rect, database.GetCharacterBase(id.CharacterId)));
        Container.BindFactory<DialogPortraitDisplayer.ArtFactory>().ToFactory<PortraitFactory>();
    }

    string? NameOf(CharacterPortraitId id) => database.GetCharacterBase(id.CharacterId) is { } speaker
        ? localizationHelper.GetLocalizedString(speaker.LocalizedNameID, nameof(LocalizedTextCategory.content)) : null;

    /// <summary>The heroes' pictures for conversations.</summary>
    public sealed class PortraitFactory(
        VellScriptableDatabase database, FillableSlotAvatarSprite.Factory factory, IAssetRetrievalService retrievalService,
        [InjectOptional] ShowPortraitsInDialog? showPortraits = null)
        : IFactory<UIRect, CharacterPortraitId, ICharacterPortrait?>
    {
        public ICharacterPortrait? Create(UIRect rect, CharacterPortraitId portrait)
        {
            if (showPortraits is { ShowPortraits: false }) return null;
            if (database.GetCharacterBase(portrait.CharacterId) is not { } speaker)
            {
                Snitch.LogError($"Could not locate portrait for id '{portrait.CharacterId}': character does not exist in database");
                return null;
            }
            // At once, or the two would flicker whenever they take turns.
            var picture = retrievalService.LoadAssetFromWeakReference<Sprite>(speaker.DialogueWeakAsset);
            var avatar = factory.Create(picture, rect, sizeByMinWidthOrHeight: true);
            avatar.SetScale(speaker.DialogueSpriteZoom);
            avatar.SetOffset(speaker.DialogueSpriteOffset.X, speaker.DialogueSpriteOffset.Y);
            avatar.ShowAtOnce();
            return avatar;
        }
    }
}

/// <summary>Bound in a context, it can switch the speakers' pictures off there.</summary>
public sealed class ShowPortraitsInDialog
{
    public bool ShowPortraits { get; set; }
}

/// <summary>A speaker's small picture.</summary>
sealed class SmallPortrait(SceneObject picture) : ICharacterPortrait
{
    public void Finish() => picture.Destroy();

    public static SmallPortrait? Create(UIRect rect, ICharacterBase? speaker)
    {
        if (speaker == null) return null;
        var picture = rect.Object.CreateChild("Portrait", isRect: true);
        picture.Add<Image>(image => (image.Sprite, image.PreserveAspect, image.RaycastTarget) = (new AssetRetrievalService().LoadAssetFromWeakReference<Sprite>(speaker.SimpleWeakAsset), true, false)).Rect.FillParentContainer();
        return new(picture);
    }
}
