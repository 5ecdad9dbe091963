/*
 * Shows battlefields in a picture on the page and lets toggles choose among them and move the
 * view. Build names each toggle's node, and Opened and Interact find the toggles again by those
 * names. Opened starts a rendered stage with its own bindings, fits the stage's camera to the
 * picture and hangs one request object per battlefield under the stage, which the matching toggle
 * activates or deactivates. SetUpCameraMotion then adds a frame for the camera to follow, and the
 * last two toggles change that frame through lenses.
 */
using Kestra.Vantrel.CameraTools;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.WorldMap;
using SceneCameraConfig = Vell.Framework.Presentation.CameraConfig;

namespace Vell.App.Debug;

/// <summary>All battlefields: each toggle requests one for as long as it is on. Two more toggles move the view closer and turn it.</summary>
sealed class BattlefieldsPage : GalleryPage
{
    /// <summary>
    /// Each entry is the name of an environment asset, of a toggle's node and of a request object
    /// at once, so a spelling has to match the asset. The first entry is the one shown at the
    /// start.
    /// </summary>
    static readonly string[] battlefields = ["CopperCanyon", "MirrorLagoon", "EmberIsles", "FrostFair", "NightMarket", "GiantGarden", "TheVeil"];

    public override string Name => "Battlefields";
    public override float SecondsAfterInteraction => 1;

    public override void Build(TemplateNode page)
    {
        page.Child("Film").Rect(Anchor.Top, 0, -220, 1041, 911).Add<RawImage>(image => image.CornerRadius = 40);
        page.Child("Panel").At(42, 1150, 1041, 690).Panel();
        for (int i = 0; i < battlefields.Length; i++)
        {
            // Two columns, filled row by row: entry 5 lands at x = 42 + 532 = 574 and y = 1170 + 2
            // * 130 = 1430. Seven entries take four rows, the last at y = 1560, above the view
            // toggles at 1720.
            float x = 42 + i % 2 * 532, y = 1170 + i / 2 * 130;
            string name = page.Resources.Load<EnvironmentScriptable>("ScriptableObjects/Environments/" + battlefields[i]).LocalizedNameID;
            page.Child("Name").At(x + 44, y, 300, 92).Text(UIText.Content(name), TextStyles.Label, TextAlign.Left);
            // The initial state has to agree with the request that Opened activates, because
            // Opened subscribes to the toggle only after this value is set.
            page.Child(battlefields[i]).At(x + 332, y, 156, 92).Toggle(isOn: i == 0);
        }
        string[] toggles = ["Zoom in", "Turn left"];
        for (int i = 0; i < toggles.Length; i++)
        {
            page.Child("Name").At(86 + i * 532, 1720, 300, 92).Text(toggles[i], TextStyles.Label, TextAlign.Left);
            page.Child(toggles[i]).At(374 + i * 532, 1720, 156, 92).Toggle();
        }
    }

    public override void Opened(SceneObject page)
    {
        var stage = RenderedStage.Open(page.Transform.Find("Film")!.Object.Get<RawImage>()!, static container =>
        {
            container.Install<CameraToolsInstaller>();
            // The encounter names no environment of its own; the request objects in Opened supply
            // the battlefields.
            container.Bind<IEncounterInstance>().ToMethod(static context => context.Container.Resolve<EncounterFactoryDefault>().Create(
                environment: null, encounterScripting: null, rewardsFixed: null, rewardsLottery: null)).Single();
            container.Bind<CombatEnvironmentFactory>().Single();
            container.Bind<EnvironmentManager>().ToNewComponentOnNewObject().Single();
            container.BindFactory<CombatEnvironmentCameraController.AspectCorrectedFrameFactory>().ToMethod<UIRect, UIRect>(static (_, frame) => CopyFrame(frame));
        });
        var camera = stage.Camera;
        // As in a battle, the picture is as wide as the stage, and the ground is at its lower edge.
        float height = StageView.Width / camera.Aspect;
        (camera.IsOrthographic, camera.LayerMask) = (false, Layers.Mask(Layers.Battle));
        // Half the height divided by the distance is the tangent of half the angle, hence the
        // doubling and the conversion to degrees. A plane at StageView.Distance then fills the
        // picture exactly from its lower to its upper edge.
        camera.FieldOfView = 2 * MathF.Atan(height / 2 / StageView.Distance) * 180 / MathF.PI;
        // The sky is farther away than a camera sees by default.
        camera.FarClip = 5000;
        // With the camera at this height, the picture covers y = -StageView.Ground to y = height -
        // StageView.Ground at z = 0.
        camera.Transform.LocalPosition = new(0, height / 2 - StageView.Ground, -StageView.Distance);

        foreach (string battlefield in battlefields)
        {
            var request = new SceneObject(battlefield);
            // Set before the component is added, so the requests of battlefields that are off are
            // inactive from the beginning.
            request.SetActive(battlefield == battlefields[0]);
            request.Add<CreateEnvironmentConfig>(config => config.environment = page.World.Resources.Load<EnvironmentScriptable>("ScriptableObjects/Environments/" + battlefield));
            stage.Services.InjectTree(request);
            request.Transform.SetParent(stage.Root.Transform, keepWorldPlace: false);
            page.Transform.Find(battlefield)!.Object.Get<Toggle>()!.OnChanged += request.SetActive;
        }
        SetUpCameraMotion(page, stage, height);
    }

    public override void Interact(SceneObject page)
    {
        // The first battlefield goes off before another goes on, so that the two aren't requested
        // together.
        page.Transform.Find(battlefields[0])!.Object.Get<Toggle>()!.IsOn = false;
        foreach (string toggle in (ReadOnlySpan<string>)["GiantGarden", "Zoom in", "Turn left"]) page.Transform.Find(toggle)!.Object.Get<Toggle>()!.IsOn = true;
    }

    /// <summary>Makes the camera follow a child of the battlefield's frame, which the toggles zoom and turn.</summary>
    static void SetUpCameraMotion(SceneObject page, RenderedStage stage, float height)
    {
        var frames = new SceneObject("Frames");
        frames.Add<ObjectContext>();
        var handle = frames.CreateChild("Handle", isRect: true);
        var wholeFrame = handle.CreateChild("Whole", isRect: true).GetOrCreateRect();
        // Height times aspect gives StageView.Width again, so the frame without zoom or turn
        // covers the whole picture.
        wholeFrame.SizeDelta = new(height * stage.Camera.Aspect, height);
        // Centres the frame at the camera's height and at z = 0, which is StageView.Distance in
        // front of the camera, the distance for which the field of view was computed.
        frames.Transform.LocalPosition = new(0, height / 2 - StageView.Ground, 0);
        var controller = frames.Add<CombatEnvironmentCameraController>(camera => (camera.controlHandle, camera.baseCameraRectTransform, camera.pivotAmount) = (handle.Transform, wholeFrame, 3));
        var matchEnvironment = frames.Add<MatchEnvironment>();
        frames.Add<CombatEnvironmentInstaller>(installer => (installer.combatEnvironmentCameraController, installer.matchEnvironment) = (controller, matchEnvironment));
        var facade = frames.Add<CombatEnvironmentFacade>(facade => (facade.CombatEnvironmentCameraController, facade.MatchEnvironment) = (controller, matchEnvironment));
        var target = stage.Services.Instantiator.AddComponent<TargetCamera>(stage.Camera.Object);
        target.targetCam = stage.Camera;
        // The camera source is bound in a container of its own, before the frames and the request
        // are injected from it.
        var services = stage.Services.CreateSubContainer(defaultParent: stage.Root.Transform);
        services.Bind<ICameraHandlerSource>().ToInstance(target);
        services.InjectTree(frames);
        frames.Transform.SetParent(stage.Root.Transform, keepWorldPlace: false);

        var motion = frames.Add<SceneCameraConfig>(static motion => motion.MoveDimension = motion.ZoomDimension = motion.RotateDimension = new(smoothTime: .2f, velocity: 0));
        var request = new SceneObject("Request");
        // The camera follows the rectangle that the controller provides, not the whole frame, so
        // zooming and turning reach the picture through the controller. It is read after the
        // frames have been injected.
        request.Add<UiRectCameraOverrideHandle>(camera => (camera.cameraConfig, camera.rectTarget, camera.jumpToOnStart) = (motion, controller.DynamicMatchCameraRectTransform, true));
        services.InjectTree(request);
        request.Transform.SetParent(stage.Root.Transform);

        AddLensToggle("Zoom in", () => facade.CombatEnvironmentCameraController!.RequestZoomLens(priority: 1, zoomAmountNormalized: .5f));
        AddLensToggle("Turn left", () => facade.CombatEnvironmentCameraController!.RequestPivotLeftLens(priority: 1));

        // Each call has its own captured lens, so the two toggles don't end each other's request.
        // Switching on stores the new lens, and switching off hands that same lens to FlushLens.
        void AddLensToggle(string name, Func<ILens> requestView)
        {
            ILens? lens = null;
            page.Transform.Find(name)!.Object.Get<Toggle>()!.OnChanged += isOn =>
            {
                if (isOn) lens = requestView();
                else LensUtilities.FlushLens(ref lens);
            };
        }
    }

    /// <summary>Copies the frame as it is, because it has the aspect ratio of the picture already.</summary>
    static UIRect CopyFrame(UIRect frame)
    {
        // The copy is a child of the frame, so it moves and turns along with it.
        var copy = frame.Object.CreateChild("Seen", isRect: true).GetOrCreateRect();
        copy.SizeDelta = frame.SizeDelta;
        return copy;
    }
}
