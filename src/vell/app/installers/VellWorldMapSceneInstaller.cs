/*
 * Wires up the container of the star map scene. InstallBindings declares the signals, then
 * registers the map's logic, the screen's panels and the nodes through three helpers, and the
 * cameras last. Many bindings put a new component on the installer's own object or copy a
 * template; the eager ones don't wait for a request. Cameras take two steps: CreateCameras copies
 * them and gives each a handler, and CreateCameraHandles resolves that result to build the
 * handles.
 */
using Kestra.Vantrel.CameraTools;
using Vell.Game.Analytics;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>Binds everything that the star map needs: the galaxy's progress, the nodes and their views, and the cameras that show them.</summary>
public sealed class VellWorldMapSceneInstaller : InstallerComponent
{
    [Inject] readonly PendingGalaxyManager pendingGalaxyManager = null!;
    [Inject] readonly WorldMapProgressManager galaxyProgressManager = null!;

    public override void InstallBindings()
    {
        VellAnalyticsContextInstaller.Install(Container, "world_map");
        Container.Signals.Declare<NodeSelectedSignal>();
        Container.Signals.Declare<NodeCompletedSignal>();
        Container.Signals.Declare<ZoneTransitionInFinishedSignal>();
        Container.Signals.Declare<NextZoneUnlockedSignal>();
        InstallMap();
        InstallScreen();
        InstallNodes();
        // CreateCameras copies two new cameras on each call, so without Single each request would
        // add another pair.
        Container.Bind<IWorldMapCameraSourceProvider>().ToMethod(_ => CreateCameras()).Single().Eager();
        Container.Bind<IWorldMapCameraHandleProvider>().ToMethod(_ => CreateCameraHandles()).Single().Eager();
        // A plain request for a handler source gets the node camera's. Whatever needs the
        // planetary one must be given it explicitly, as in CreateCameraHandles.
        Container.Bind<ICameraHandlerSource>().ToGetter<IWorldMapCameraSourceProvider>(static cameras => cameras.NodeHandler);
    }

    void InstallMap()
    {
        Container.Bind<WorldMapSettingsScriptable>().ToAsset(WorldMapSettingsScriptable.Path).Single();
        // The pending galaxy is read when the progress is first resolved, not while bindings are
        // registered, so it must have been set by then.
        Container.Bind<WorldMapProgress>().AndInterfaces()
            .ToMethod(_ => galaxyProgressManager.GetOrCreateMapProgress(pendingGalaxyManager.PendingGalaxy.GalaxyId)).Single();
        Container.Bind<WorldMapHarness>().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<VellWorldMapInitializer>().AndInterfaces().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<WorldMapStartupController>().ToNewComponentOn(Object).Single();
        Container.Bind<WorldMapNodeUnlocker>().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<VellWorldMapScrollingController>().AndInterfaces().ToNewComponentOn(Object).Single();
        Container.Bind<VellWorldMapBackgroundController>().ToNewComponentOn(Object).Single();
        Container.Bind<WorldMapDebugProvider>().Single();
        Container.Bind<VellWorldMapActionQueue>().AndInterfaces().Single();
        Container.Bind<IWorldMapTouchQuerier>().To<VellWorldMapTouchQuerier>().ToNewComponentOn(Object).Single();
        Container.Bind<WorldMapTouchTranslator>().AndInterfaces().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<WorldMapTouchHandler>().ToNewComponentOn(Object).Single().Eager();
        Container.BindInterfacesOf<WorldMapNodeSelector>().To<WorldMapNodeSelector>().ToNewComponentOn(Object).Single().Eager();
    }

    void InstallScreen()
    {
        Container.Install<ScreenInstaller>();
        Container.Install<CollectionInstaller>();
        Container.Install<SequencePanelInstaller>();
        Container.Bind<ProgressionMapPanel>().ToComponentOfTemplate(ProgressionMapPanel.Template).Single().Eager();
        Container.Bind<ProgressionMapOptionsModal>().ToComponentOfTemplate(ProgressionMapOptionsModal.Template).Single();
        Container.Bind<AccountLinkModal>().ToComponentOfTemplate(AccountLinkModal.Template).Single();
        Container.Bind<NextPrizeFinder>().Single();
        Container.Install<HudInstaller>();
        Container.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
        Container.Bind<MapBackdrop>().ToComponentOfTemplate(MapBackdrop.Template).Single().Eager();
        Container.Bind<MapTravel.Factory>().Single();
        Container.Bind<PanelNavigationControllerBasic>().ToNewComponentOn(Object).Single();
        Container.Bind<IPanelNavigationController>().ToAlias<PanelNavigationControllerBasic>();
        Container.Install<CollectionScreensInstaller>();
        Container.Bind<ProgressionMapEquipPanel.Factory>().Single();
        Container.Bind<MapBackButton>().ToNewComponentOn(Object).Single().Eager();
    }

    void InstallNodes()
    {
        Container.Bind<ProgressionMapArea>().ToComponentOfTemplate(ProgressionMapArea.Template).Single().Eager();
        // The traveller is part of the area's copy: a request for it resolves the area first and
        // then searches its children, so the template must contain one.
        Container.Bind<MapTraveller>().ToGetter<ProgressionMapArea>(static area => area.Object.GetInChildren<MapTraveller>()!);
        Container.BindFactory<VellMapZoneFactory>();
        Container.BindFactory<EncounterNodeFactory>();
        Container.Bind<VellNodeView>().FromParents();
        Container.Bind<VellNodeViewEncounter.Factory>().Single();
        // Takes the encounter view from the loaded template, not from the copy in the scene, and
        // finds it even if it is inactive.
        var view = World.Resources.Load<SceneObject>(ProgressionMapArea.Template).GetInChildren<VellNodeViewEncounter>(includeInactive: true)!;
        // Limited to the factory, because SceneObject is so general a type that an open binding
        // would answer unrelated requests too.
        Container.Bind<SceneObject>().ToInstance(view.Object).WhenInjectedInto<VellNodeViewEncounter.Factory>();
    }

    /// <summary>
    /// The UI camera is the one that the start scene's installer binds; only the planetary and node
    /// cameras are new copies.
    /// </summary>
    WorldMapCameraSourceProvider CreateCameras()
    {
        var (planetary, nodes) = (Create(MapCameraTemplates.Planetary), Create(MapCameraTemplates.Nodes));
        return new()
        {
            UIRawCamera = Container.Resolve<UICamera>().Camera,
            PlanetaryRawCamera = planetary,
            NodeRawCamera = nodes,
            PlanetaryHandler = AddHandler(planetary),
            NodeHandler = AddHandler(nodes),
        };

        Camera Create(string template) => Container.Instantiator.Copy<Camera>(template);
        CameraSource AddHandler(Camera camera) => new() { CameraHandler = Container.Instantiator.AddComponent<CameraHandler>(camera.Object) };
    }

    WorldMapCameraHandleProvider CreateCameraHandles()
    {
        // Resolved instead of made with CreateCameras, so that the handles work with the handlers
        // of the cameras already in use.
        var cameras = Container.Resolve<IWorldMapCameraSourceProvider>();
        var handles = new WorldMapCameraHandleProvider
        {
            PlanetaryCameraHandle = Create<WorldMapPlanetaryCamera>(MapCameraTemplates.PlanetaryHandle, cameras.PlanetaryHandler),
            PlanetaryFocusCameraHandle = Create<WorldMapPlanetaryCamera>(MapCameraTemplates.PlanetaryFocusHandle, cameras.PlanetaryHandler),
            NodeCameraHandle = Create<InteractiveCamera>(MapCameraTemplates.NodeHandle, cameras.NodeHandler),
        };
        // Both planetary handles share one handler, so the focus handle starts inactive and leaves
        // it to the other.
        handles.PlanetaryFocusCameraHandle.Object.SetActive(false);
        return handles;

        // Passes the source as an extra argument, since the container's own binding would give the
        // planetary handles the node camera's handler.
        T Create<T>(string template, ICameraHandlerSource source) where T : Component => Container.Instantiator.Copy<T>(template, parent: null, source);
    }
}
