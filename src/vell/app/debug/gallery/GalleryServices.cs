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
        container.Bind<ResourcesService>().ToNewComponentOnNewObject().Single();
        container.Install<ScreenInstaller>();
        container.Install<CollectionInstaller>();
    }

    static void InstallTexts(Container container)
    {
        container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
        container.Bind<ISystemLanguageMapper>().To<VellLanguageMapper>().Single();
        container.Bind<LocalizationLanguageProvider>().Single();
        container.Bind<CultureCodeService>().Single();
        container.Install<TextsInstaller>(VellSystemIgnitionInstaller.TextsFolder);
    }

    static void InstallCameras(Container container)
    {
        container.Bind<Camera>().FromScene().Single();
        container.Bind<CameraIdentifierService.IdentifierConfig>()
            .ToGetter<Camera>(static camera => new CameraIdentifierService.IdentifierConfig { Camera = camera }).Single();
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
