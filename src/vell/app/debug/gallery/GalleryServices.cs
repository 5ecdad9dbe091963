using Kestra.Vantrel.Util;
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Framework.SaveLoad;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>What single pieces of the game need around them. Nothing is stored: switches fall back with the next run.</summary>
public static class GalleryServices
{
    public static void Install(Container container)
    {
        container.Install<ActionResponderSystemBaseInstaller>();
        InstallTexts(container);
        InstallCameras(container);
        container.Bind<TimeDilationManager>().ToNewComponentOnNewObject().Single().Eager();
        container.Bind<IPauseGameService>().ToAlias<TimeDilationManager>();
        container.Bind<PoolingService>().ToNewComponentOnNewObject().Single();
        container.Bind<Transform>().ToGetter<PoolingService>(pool => pool.Transform).Single();
        container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single();
        container.Bind<AudioPlayer>().ToNewComponentOnNewObject().Single();
        container.Bind<UISoundManager>().ToComponentOfTemplate("Prefabs/UI/UISounds").Single();
        container.Bind<AudioManager>().ToNewComponentOnNewObject().Single();
        container.Bind<PreferenceManager>().ToMethod(_ => new(new(ForgetfulSave()))).Single();
        container.Bind<FrameRateManager>().AndInterfaces().Single();
        container.Bind<AsyncLoadManager>().ToNewComponentOnNewObject().Single();
        InstallGame(container);
    }

    static void InstallGame(Container container)
    {
        container.Bind<IReleaseBuildService>().To<ReleaseBuildService>().Single();
        container.Bind<GameConstantsScriptable>().ToAsset("GameConstants").Single();
        container.Bind<VellScriptableDatabase>().Single();
        container.Bind<SceneDatabase>().Single();
        container.Bind<Inventory>().AndInterfaces().Single();
        container.Bind<PendingMenuManager>().ToNewComponentOnNewObject().Single();
        container.Bind<BackButtonController>().ToNewComponentOnNewObject().Single();
        container.Bind<ParticleEffectLibrary>().ToNewComponentOnNewObject().Single();
        container.Bind<ParticleEffect>().FromParents();
        container.Bind<IPointyFingerGraphic>().FromChildren();
        container.Bind<ResourcesService>().ToNewComponentOnNewObject().Single();
        container.Bind<FillableSlotAvatarSprite.Factory>().Single();
        container.Bind<FillableSlotAvatarSkeleton.Factory>().Single();
        container.Bind<FillableSlotAvatarTemplate.Factory>().Single();
        container.Bind<SelectionButtonInfoAlien.Factory>().Single();
        container.Bind<SelectionButtonInfoCharacter.Factory>().Single();
        container.Bind<SelectionButtonInfoLoot.Factory>().Single();
        container.Bind<SelectableElementAssetService>().Single();
        container.Bind<SelectionButton.Factory>().Single();
    }

    static void InstallTexts(Container container)
    {
        container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
        container.Bind<ISystemLanguageMapper>().To<VellLanguageMapper>().Single();
        container.Bind<LocalizationLanguageProvider>().Single();
        container.Bind<CultureCodeService>().Single();
        container.Bind<ILocalizationAssetLocationMapper>().ToInstance(new LocalizationMapper("Localization"));
        container.Bind<GeneralLocalizationXMLParser>().AndInterfaces().Single();
        container.Bind<ILocalizationXMLDocProvider>().To<ResourcesXMLDocProvider>().Single().Eager();
        container.Bind<ILocalizationResourceLoader>().To<LocalizationResourceLoader>().Single();
        container.Bind<LocalizationService>().Single();
        container.Bind<LocalizationHelper>().Single();
    }

    static void InstallCameras(Container container)
    {
        container.Bind<Camera>().FromScene().Single();
        container.BindFactory<CameraDepthSorter.Factory>();
        container.Bind<CameraIdentifierService.IdentifierConfig>()
            .ToGetter<Camera>(static camera => new CameraIdentifierService.IdentifierConfig { Camera = camera }).Single();
        container.Bind<CameraIdentifierService>().Single();
        container.Bind<CameraDepthSorter>().ToGetter<CameraIdentifierService>(static cameras => cameras.GetCameraInfo(null)!.DepthManager).Single();
    }

    static DeferrablePersistentDataContainer ForgetfulSave()
    {
        var nowhere = new VellSaveStackConfigMapper("");
        var files = new RedundantSaveFileManager(new SaveStoreByteBufferReaderWriter(nowhere), nowhere);
        var save = new DeferrablePersistentDataContainer(nowhere.SaveFilePath, new DataContainerCustomByteBufferSerializer(), files);
        save.RequestDeferredSave();
        return save;
    }
}
