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
        Container.Bind<DialogQueue>().ToSubContainer(own => InstallBox(own, Template));
        Container.Bind<DialogQueue>().Id(VellDialogService.MasterRumpus)
            .ToSubContainer(own => InstallBox(own, World.Resources.Load<SceneObject>(SmallDialogBoxTemplate.Path)));
        Container.BindFactory<DialogNameDisplayer.NameFactory>().ToMethod<CharacterPortraitId, string?>((_, id) => NameOf(id));
        Container.Bind<VellDialogService>().Single();
        Container.BindFactory<DialogPortraitDisplayer.ArtFactory>().ToFactory<PortraitFactory>();
        Container.BindFactory<EncounterDialogPortraitDisplayer.ArtFactory>().ToFactory<SmallPortraitFactory>();
        Container.BindFactory<DialogEnvironmentDisplayer.ArtFactoryBG>()
            .ToMethod<UIRect, EnvironmentBackgroundId, IEnvironmentBackground?>((_, rect, id) => DialogBackground.ShowFar(rect, id, database));
        Container.BindFactory<DialogEnvironmentDisplayer.ArtFactoryStadium>()
            .ToMethod<UIRect, EnvironmentBackgroundId, IEnvironmentStadium?>((_, rect, id) => DialogBackground.ShowNear(rect, id, database));
    }

    void InstallBox(Container own, SceneObject template)
    {
        own.Bind<SortingLayerOverride>().ToInstance(new(layerSortOrder));
        own.Bind<DialogQueue>().ToContextOfTemplate(template).Single();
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

    /// <summary>The pictures that stand beside a text.</summary>
    public sealed class SmallPortraitFactory(VellScriptableDatabase database, FillableSlotAvatarSprite.Factory factory, IAssetRetrievalService retrievalService)
        : IFactory<UIRect, CharacterPortraitId, ICharacterPortrait?>
    {
        public ICharacterPortrait? Create(UIRect rect, CharacterPortraitId portrait)
        {
            if (database.GetCharacterBase(portrait.CharacterId) is not { } speaker) return null;
            var avatar = factory.Create(retrievalService.LoadAssetFromWeakReference<Sprite>(speaker.SimpleWeakAsset), rect, sizeByMinWidthOrHeight: true);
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
