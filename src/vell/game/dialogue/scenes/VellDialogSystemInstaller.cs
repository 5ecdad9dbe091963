/*
 * Wires the dialogue boxes of one scene into its container. InstallBindings binds two
 * DialogQueues, one without an id and one under VellDialogService.MasterRumpus, and InstallBox
 * sets each up in a sub-container from a template of its own. Names and portraits start from a
 * CharacterPortraitId, whose CharacterId is looked up in the shared database; an unknown character
 * gives null. The nested factories build the avatars, and DialogBackground supplies the far and
 * near scenery.
 */
using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;

namespace Vell.Game.Dialogue;

/// <summary>Binds the dialogue boxes of a scene, with the heroes' names and portraits.</summary>
public sealed class VellDialogSystemInstaller : InstallerComponent
{
    [Authored] public SceneObject Template = null!;
    /// <summary>
    /// InstallBox hands this one value to both boxes, so they cannot be sorted apart here.
    /// </summary>
    [Authored] public int layerSortOrder;

    [Inject] readonly VellScriptableDatabase database = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    public override void InstallBindings()
    {
        // Both boxes bind the same types, so each has a sub-container; in a common one, their
        // SortingLayerOverride and DialogQueue bindings would clash.
        Container.Bind<DialogQueue>().ToSubContainer(container => InstallBox(container, Template));
        // This box has no authored field: its template is loaded by path when the lambda runs.
        Container.Bind<DialogQueue>().Id(VellDialogService.MasterRumpus)
            .ToSubContainer(container => InstallBox(container, World.Resources.Load<SceneObject>(SmallDialogBoxTemplate.Path)));
        Container.BindFactory<DialogNameDisplayer.NameFactory>().ToMethod<CharacterPortraitId, string?>((_, id) => GetName(id));
        Container.Bind<VellDialogService>().Single();
        Container.BindFactory<DialogPortraitDisplayer.ArtFactory>().ToFactory<PortraitFactory>();
        Container.BindFactory<EncounterDialogPortraitDisplayer.ArtFactory>().ToFactory<SmallPortraitFactory>();
        Container.BindFactory<DialogEnvironmentDisplayer.ArtFactoryBG>()
            .ToMethod<UIRect, EnvironmentBackgroundId, IEnvironmentBackground?>((_, rect, id) => DialogBackground.ShowFar(rect, id, database));
        Container.BindFactory<DialogEnvironmentDisplayer.ArtFactoryStadium>()
            .ToMethod<UIRect, EnvironmentBackgroundId, IEnvironmentStadium?>((_, rect, id) => DialogBackground.ShowNear(rect, id, database));
    }

    void InstallBox(Container container, SceneObject template)
    {
        container.Bind<SortingLayerOverride>().ToInstance(new(layerSortOrder));
        container.Bind<DialogQueue>().ToContextOfTemplate(template).Single();
    }

    /// <summary>Returns null if there is no such character.</summary>
    string? GetName(CharacterPortraitId id) => database.GetCharacterBase(id.CharacterId) is { } speaker
        ? localizationHelper.GetLocalizedString(speaker.LocalizedNameID, nameof(LocalizedTextCategory.content)) : null;

    /// <summary>Creates the heroes' portraits for dialogues.</summary>
    public sealed class PortraitFactory(
        VellScriptableDatabase database, FillableSlotAvatarSprite.Factory factory, IAssetRetrievalService retrievalService,
        [InjectOptional] ShowPortraitsInDialog? showPortraits = null)
        : IFactory<UIRect, CharacterPortraitId, ICharacterPortrait?>
    {
        public ICharacterPortrait? Create(UIRect rect, CharacterPortraitId portrait)
        {
            // Without a bound ShowPortraitsInDialog the portraits are shown. The switch is read at
            // each call, so a change affects only portraits created afterwards.
            if (showPortraits is { ShowPortraits: false }) return null;
            if (database.GetCharacterBase(portrait.CharacterId) is not { } speaker)
            {
                Snitch.LogError($"Could not locate portrait for id '{portrait.CharacterId}': character does not exist in database");
                return null;
            }
            // Loads the picture at once, or the portraits would flicker whenever the speaker changes.
            var picture = retrievalService.LoadAssetFromWeakReference<Sprite>(speaker.DialogueWeakAsset);
            // Zoom and offset are stored per character and applied before ShowAtOnce, so that the
            // avatar doesn't first appear in the wrong place.
            var avatar = factory.Create(picture, rect, sizeByMinWidthOrHeight: true);
            avatar.SetScale(speaker.DialogueSpriteZoom);
            avatar.SetOffset(speaker.DialogueSpriteOffset.X, speaker.DialogueSpriteOffset.Y);
            avatar.ShowAtOnce();
            return avatar;
        }
    }

    /// <summary>Creates the small portraits beside a text.</summary>
    public sealed class SmallPortraitFactory(VellScriptableDatabase database, FillableSlotAvatarSprite.Factory factory, IAssetRetrievalService retrievalService)
        : IFactory<UIRect, CharacterPortraitId, ICharacterPortrait?>
    {
        public ICharacterPortrait? Create(UIRect rect, CharacterPortraitId portrait)
        {
            // A missing character is passed over without a log entry here, unlike in
            // PortraitFactory. The picture is SimpleWeakAsset, shown without the character's zoom
            // and offset, and ShowPortraitsInDialog has no influence.
            if (database.GetCharacterBase(portrait.CharacterId) is not { } speaker) return null;
            var avatar = factory.Create(retrievalService.LoadAssetFromWeakReference<Sprite>(speaker.SimpleWeakAsset), rect, sizeByMinWidthOrHeight: true);
            avatar.ShowAtOnce();
            return avatar;
        }
    }
}

/// <summary>If it is bound in a context, it can hide the speakers' portraits there.</summary>
public sealed class ShowPortraitsInDialog
{
    /// <summary>
    /// Starts as false, so merely binding a new instance hides the portraits until this is set to
    /// true.
    /// </summary>
    public bool ShowPortraits { get; set; }
}
