/*
 * Shows three rendered pictures: an overview with a movable frame, the part of it inside the
 * frame, and a separate subscene. Build places the pictures and controls, and Opened finds them by
 * name and builds the stage behind them. Dragging moves the frame through FrameMover; a camera
 * request tied to the frame's rectangle then steers the framed camera, and CopyCamera makes the
 * star camera follow. Layers decide what each camera sees: planets on Map, stars on Space and the
 * frame on Battle.
 */
using Kestra.Vantrel.CameraTools;
using Vell.Game.Menu;
using SceneCameraConfig = Vell.Framework.Presentation.CameraConfig;

namespace Vell.App.Debug;

/// <summary>
/// A frame that can be dragged over planets: one camera shows what is in it, a second one adds the stars. Below it is a subscene, which has its own
/// camera and exists only for its picture.
/// </summary>
sealed class FramingPage : GalleryPage
{
    const string SubsceneTemplate = "Prefabs/Gallery/Set";

    public override string Name => "Camera framing";
    public override float SecondsAfterInteraction => 1.2f;

    public override void Build(TemplateNode page)
    {
        AddPicture("Film", 42, 220, 1041, 860);
        page.Child("Hint").At(42, 240, 1041, 60).Text("Drag the frame: its content appears below", TextStyles.OnPicture);
        page.Child("Panel").At(42, 1105, 1041, 520).Panel();
        // 620 by 465 has the same 4:3 shape as the 640 by 480 texture it shows, so the picture
        // isn't stretched.
        AddPicture("Framed", 62, 1125, 620, 465);
        page.Child("StarsName").At(704, 1125, 355, 190).Paragraph("Stars, drawn by a second camera that follows the first", TextStyles.Small);
        page.Child("Stars").At(804, 1325, 156, 92).Toggle(isOn: true);
        page.Child("Shake").At(704, 1445, 355, 140).Button(KitColor.Violet, "Shake", size: 46);
        page.Child("Panel").At(42, 1650, 1041, 520).Panel();
        AddPicture("Set", 62, 1670, 620, 465);
        page.Child("SetHint").At(704, 1820, 355, 180).Paragraph("A separate scene with its own camera", TextStyles.Small);

        void AddPicture(string name, float x, float y, float width, float height) =>
            page.Child(name).At(x, y, width, height).Add<RawImage>(image => image.CornerRadius = 30);
    }

    public override void Opened(SceneObject page)
    {
        var overview = page.Transform.Find("Film")!.Object;
        // The camera tools and the subscene manager are registered while the stage is opened,
        // because components created further down get their services from its container.
        var stage = RenderedStage.Open(overview.Get<RawImage>()!, static container =>
        {
            container.Install<CameraToolsInstaller>();
            container.Bind<SubsceneManager>().ToNewComponentOnNewObject().Single();
        });
        stage.AddSprite("kit/backgrounds/map_2_stars_far", 0, 0, 12).Object.Layer = Layers.Space;
        // Only this camera includes Battle, so the frame is visible in the overview and not in its
        // own close-up.
        stage.Camera.LayerMask = Layers.Mask(Layers.Map, Layers.Space, Layers.Battle);
        string[] planets = ["bloom", "ember", "frost"];
        // The planets zigzag: x is -3.2, 0 and 3.2, while i % 2 * 2 - 1 gives y as -1, 1 and -1.
        for (int i = 0; i < planets.Length; i++) stage.AddSprite("kit/icons/planet_" + planets[i], -3.2f + i * 3.2f, i % 2 * 2 - 1, 2.6f);

        var screen = new TemplateNode(stage.Root.CreateChild("Frame", isRect: true), "gallery/framing", page.World.Resources).Layer(Layers.Battle);
        screen.Add<Canvas>(canvas => (canvas.Mode, canvas.Camera) = (CanvasMode.World, stage.Camera));
        // The canvas stands in the world, so its units are scaled down to world units. The frame
        // can then be measured in screen units, here 320 by 240, again 4:3.
        screen.Transform.LocalScale = new(1 / RenderedStage.ScreenUnitsPerUnit);
        var frame = screen.Child("Frame").Layer(Layers.Battle).Rect(Anchor.Center, -320, -100, 320, 240);
        frame.Frame("kit/frames/highlight");
        // The mover sits on the film and not on the frame, so a drag may start anywhere in the
        // picture. The film must be a raycast target to receive it.
        overview.Add<FrameMover>(mover => mover.Target = frame.UIRect);
        overview.Get<RawImage>()!.RaycastTarget = true;

        var image = page.Transform.Find("Framed")!.Object.Get<RawImage>()!;
        var framedCamera = stage.Root.CreateChild("Framed").Add<Camera>(camera =>
        {
            (camera.LayerMask, camera.Depth, camera.Background) = (Layers.Mask(Layers.Map), -2, Palette.Night);
            // The camera and the image get the same new texture, so the image shows what the
            // camera renders.
            image.Texture = camera.Target = new("Framed", 640, 480);
        });
        framedCamera.Transform.LocalPosition = new(0, 0, -30);
        var starCamera = stage.Root.CreateChild("Stars").Add<Camera>(static camera => (camera.LayerMask, camera.Depth) = (Layers.Mask(Layers.Space), -1));
        starCamera.Object.Add<CopyCamera>(copy => (copy.targetCamera, copy.sourceCamera) = (starCamera, framedCamera));
        // Switches the whole camera object, so the planets stay in the picture when the stars go.
        page.Transform.Find("Stars")!.Object.Get<Toggle>()!.OnChanged += starCamera.Object.SetActive;

        // In this container, camera requests go to the framed camera and not to the one that shows the gallery.
        var services = stage.Services.CreateSubContainer(defaultParent: stage.Root.Transform);
        var target = services.Instantiator.AddComponent<TargetCamera>(framedCamera.Object);
        target.targetCam = framedCamera;
        // Has to be bound before the request is injected below, or the request wouldn't find this
        // camera in its container.
        services.Bind<ICameraHandlerSource>().ToInstance(target);
        var motion = screen.Add<SceneCameraConfig>(motion => motion.MoveDimension = motion.ZoomDimension = new(smoothTime: .2f, velocity: 0));
        var request = new SceneObject("Request");
        // Inactive until it has its services and its place in the scene.
        request.SetActive(false);
        // Ties the three together: the frame's rectangle is the area to show, and motion says how
        // smoothly the camera moves and zooms there.
        request.Add<UiRectCameraOverrideHandle>(handle => (handle.cameraConfig, handle.rectTarget, handle.jumpToOnStart) = (motion, frame.UIRect, true));
        services.InjectTree(request);
        request.Transform.SetParent(stage.Root.Transform);
        request.SetActive(true);
        // Installing into the same sub-container is what lets the Shake button resolve the
        // manager. That happens at the click, not here.
        services.Install(stage.Root.Add<CameraShakeSceneInstaller>());
        page.Transform.Find("Shake")!.Object.Get<Button>()!.OnClick += () => services.Resolve<CameraShakeManager>().Shake(normalizedIntensity: .4f, durationSeconds: .5f);

        var subsceneImage = page.Transform.Find("Set")!.Object;
        // Inactive until the component has its template, which it copies as soon as it is active.
        subsceneImage.SetActive(false);
        // Created by the stage's instantiator, as that container was given the SubsceneManager.
        stage.Services.Instantiator.AddComponent<SubsceneImage>(subsceneImage);
        (subsceneImage.Get<SubsceneImage>()!.RawImage, subsceneImage.Get<SubsceneImage>()!.Template) = (subsceneImage.Get<RawImage>()!, page.World.Resources.Load<SceneObject>(SubsceneTemplate));
        subsceneImage.SetActive(true);
    }

    /// <summary>
    /// Sets the position directly instead of faking a drag. From (-320, -100), the frame goes 320
    /// to the right and 200 up, and the cameras follow as they would after a drag.
    /// </summary>
    public override void Interact(SceneObject page) => page.GetInChildren<FrameMover>()!.Target.AnchoredPosition = new(0, 100);

    [Template(SubsceneTemplate)]
    static void BuildSubscene(TemplateNode node)
    {
        // Sees only Map, so the planet below must be on that layer to appear.
        var camera = node.Child("Camera").Place(0, 0, -6).Add<Camera>(camera => camera.LayerMask = Layers.Mask(Layers.Map));
        var planet = node.Child("Planet").Layer(Layers.Map);
        planet.Add<SpriteRenderer>(picture => (picture.Sprite, picture.PixelsPerUnit) = (node.Sprite("kit/icons/planet_ember"), 40));
        // At 30 degrees per second, a full turn takes 12 seconds.
        planet.Add<Spin>(spin => spin.DegreesPerSecond = 30);
        node.Add<Subscene>(subscene => (subscene.Camera, subscene.Size) = (camera, new(8, 8, 14)));
    }

    /// <summary>Moves the frame with the finger.</summary>
    sealed class FrameMover : Component, IDragHandler
    {
        public UIRect Target = null!;

        /// <summary>
        /// The pointer moves in pixels but the position is in canvas units, hence the division: at
        /// 2 pixels per unit, a drag of 10 pixels moves the frame by 5. The canvas is the one above
        /// the film, where the finger is, and not the frame's own.
        /// </summary>
        void IDragHandler.Dragged(PointerEvent pointer) => Target.AnchoredPosition += pointer.Delta / Object.GetInParents<Canvas>()!.PixelsPerUnit;
    }
}
