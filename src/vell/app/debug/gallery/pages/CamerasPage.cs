/*
 * Demonstrates how camera requests with priorities, offsets, shakes and smoothing combine, on a
 * small group of planets drawn into a picture. The page's toggles, slider and buttons call the
 * nested Stage component, which owns the planets, their camera and the managers that move it.
 * Stage keeps a base view requested from the start, and each planet's toggle adds or ends a
 * request above it. Offsets and continuous shakes are held as lenses until their toggles go off,
 * and the smoothing time is shared by all views.
 */
using Kestra.Vantrel.CameraTools;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using CameraConfig = Kestra.Vantrel.CameraTools.CameraConfig;
using CameraConfigDimension = Kestra.Vantrel.CameraTools.CameraConfigDimension;

namespace Vell.App.Debug;

/// <summary>Camera requests that can be switched on and off. The lowest switch that is on decides; offsets and shakes are added to it.</summary>
sealed class CamerasPage : GalleryPage
{
    /// <summary>
    /// The index links an icon here with a position in planetPositions, a slot in handles and a
    /// toggle's name, so the arrays have to stay equally long and in the same order.
    /// </summary>
    static readonly string[] planets = ["bloom", "ember", "frost"];

    public override string Name => "Cameras";

    public override void Build(TemplateNode page)
    {
        var view = page.Child("Stage").At(42, 225, 1041, 860);
        var picture = view.Add<RawImage>(image => image.CornerRadius = 40);
        // The picture is assigned in the callback because Stage.Created needs it for the camera's
        // texture.
        var stage = view.Add<Stage>(stage => stage.Picture = picture);

        page.Child("Panel").At(42, 1130, 1041, 730).Panel();
        float y = 1160;
        for (int i = 0; i < planets.Length; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy, every toggle
            // would pass on the final value 3, which is outside the arrays.
            int index = i;
            page.Child("Icon").At(90, y, 92, 92).Picture("kit/icons/planet_" + planets[i]);
            page.Child("Name").At(200, y, 500, 92).Text("Look at this planet", TextStyles.Label, TextAlign.Left);
            page.Child("Toggle" + i).At(880, y, 156, 92).Toggle().OnChanged += isOn => stage.LookAt(index, isOn);
            y += 112;
        }
        // After three rows y is 1160 + 3 * 112 = 1496, and the remaining controls are placed
        // relative to that.
        page.Child("Name").At(200, y, 600, 92).Text("Move the view sideways", TextStyles.Label, TextAlign.Left);
        page.Child("Aside").At(880, y, 156, 92).Toggle().OnChanged += stage.StepAside;
        page.Child("Name").At(200, y + 112, 600, 92).Text("Shake continuously", TextStyles.Label, TextAlign.Left);
        page.Child("Shaking").At(880, y + 112, 156, 92).Toggle().OnChanged += stage.KeepShaking;
        page.Child("Name").At(90, y + 230, 300, 90).Text("Smoothing", TextStyles.Label, TextAlign.Left);
        // The slider's value is used directly as seconds and starts at the stage's own default.
        page.Child("Smoothing").At(400, y + 230, 636, 90).Slider(stage.SmoothTime).OnChanged += stage.SetSmoothing;
        page.Child("Small").At(42, y + 400, 509, 164).Button(KitColor.Violet, "Small shake").OnClick += () => stage.Shake(intensity: .2f, seconds: .4f);
        page.Child("Big").At(574, y + 400, 509, 164).Button(KitColor.Coral, "Big shake").OnClick += () => stage.Shake(intensity: 1, seconds: 1);
        page.Child("Hint").At(42, y + 584, 1041, 60).Text("If several planets are on, the camera looks at the lowest of them", TextStyles.Small);
    }

    public override void Interact(SceneObject page)
    {
        page.Transform.Find("Toggle1")!.Object.Get<Toggle>()!.IsOn = true;
        page.Transform.Find("Shaking")!.Object.Get<Toggle>()!.IsOn = true;
    }

    /// <summary>A few planets far away from everything else, and the camera that shows them in the picture on the page.</summary>
    sealed class Stage : Component
    {
        /// <summary>
        /// Sprites are placed relative to the stage's root, but camera targets are given in world
        /// coordinates, so RequestView adds this position.
        /// </summary>
        static readonly Vector3 stagePosition = new(0, 2000, 0);
        static readonly Vector3[] planetPositions = [new(-5, 4, 0), new(4, -1, 6), new(-3, -5, -4)];

        /// <summary>
        /// A slot is filled when its toggle goes on for the first time. Since the toggles start
        /// off, a handle exists by the time LookAt is told to finish it.
        /// </summary>
        readonly CameraOverrideHandle[] handles = new CameraOverrideHandle[planets.Length];
        SceneObject stageRoot = null!;
        CameraHandler handler = null!;
        CameraShakeManager shaker = null!;
        CameraOffsetManager offsets = null!;
        ILens? offsetLens, shakeLens;

        public RawImage Picture = null!;
        public float SmoothTime = .35f;

        public void LookAt(int planet, bool isOn)
        {
            if (!isOn)
            {
                handles[planet].Finish();
                return;
            }
            // The base view has priority 0, so planets start at 1. With planets 0 and 2 on, the
            // priorities are 1 and 3 and the camera looks at planet 2; when that goes off, planet
            // 0 decides again.
            handles[planet] = RequestView(planetPositions[planet], size: 5, priority: planet + 1);
        }

        public void StepAside(bool isOn)
        {
            if (isOn) offsetLens = offsets.RequestOffset(new(2, 0, 0), priority: 0);
            else LensUtilities.FlushLens(ref offsetLens);
        }

        public void KeepShaking(bool isOn)
        {
            if (isOn) shakeLens = shaker.RequestContinuousShake(.1f);
            else LensUtilities.FlushLens(ref shakeLens);
        }

        public void Shake(float intensity, float seconds) => shaker.Shake(intensity, seconds);

        public void SetSmoothing(float seconds)
        {
            // Stored for requests made later, while the loop below updates those that exist
            // already, the base view included.
            SmoothTime = seconds;
            var config = CreateConfig();
            foreach (var handle in handler.Object.GetAll<CameraOverrideHandle>()) handle.Config = config;
        }

        protected override void Created()
        {
            stageRoot = Object.Scene!.Create("Planets");
            stageRoot.Transform.LocalPosition = stagePosition;
            // The layers of the sky lie at different depths, so they shift against each other when
            // the camera moves. Fewer pixels per unit make the farther ones larger.
            AddSprite("kit/backgrounds/map_0_sky", new(0, 0, 60), 8);
            AddSprite("kit/backgrounds/map_2_stars_far", new(0, 0, 50), 10);
            AddSprite("kit/backgrounds/map_3_stars_near", new(0, 0, 30), 12);
            for (int i = 0; i < planets.Length; i++) AddSprite("kit/icons/planet_" + planets[i], planetPositions[i], 30);

            var camera = stageRoot.CreateChild("Camera").Add<Camera>(camera =>
            {
                (camera.LayerMask, camera.Depth, camera.Background) = (Layers.Mask(Layers.Map), -1, Palette.Night);
                Picture.Texture = camera.Target = new("Planets", 1041, 860);
            });
            var container = Object.Scene.Container.CreateSubContainer(defaultParent: stageRoot.Transform);
            handler = container.Instantiator.AddComponent<CameraHandler>(camera.Object);
            // Bound before the shake and offset managers are created, because they come from the
            // same container and act on this camera's handler.
            container.Bind<ICameraHandlerSource>().ToInstance(new CameraSource { CameraHandler = handler });
            container.Bind<ChaseCamera.Factory>().Single();
            shaker = container.Instantiator.Create<CameraShakeManager>();
            offsets = container.Instantiator.Create<CameraOffsetManager>();
            AddTestObjects(container, camera);
            // The view for when no planet is on. It is never finished here, so the camera always
            // has a target.
            RequestView(center: default, size: 18, priority: 0);
            // Starts the camera at the base view requested just before, so that it doesn't glide
            // there when the page opens.
            handler.JumpToDestination();
        }

        /// <summary>
        /// The root was created directly in the scene and not below this object, so it has to be
        /// destroyed explicitly.
        /// </summary>
        protected override void Destroyed() => stageRoot.Destroy();

        /// <summary>Adds an object that turns by itself, one that turns to the camera, and a text that only this camera sees.</summary>
        void AddTestObjects(Container container, Camera camera)
        {
            // Bound before the components below are created from the container.
            container.Bind<MatchCameraProvider>().ToInstance(stageRoot.Add<MatchCameraProvider>(cameras => cameras.combatCamera = cameras.tileCamera = camera));
            AddSprite("kit/icons/coins_few", planetPositions[0] + new Vector3(3, 2, 0), 60).Add<Rotate>();
            var star = AddSprite("kit/icons/star_full", planetPositions[2] + new Vector3(4, 1, 0), 60);
            var spark = star.CreateChild("Spark");
            spark.Layer = Layers.Map;
            spark.Add<SpriteRenderer>(glow => (glow.Sprite, glow.PixelsPerUnit) = (World.Resources.Load<Sprite>("kit/fx/glow_amber"), 90));
            container.Instantiator.AddComponent<FaceCamera>(star).ChildrenOffsetDistance = 2;
            // The text is put on the map layer because the stage's camera draws nothing else.
            var sign = new TemplateNode(stageRoot.CreateChild("Sign", isRect: true), Name, World.Resources).Canvas(ScreenLayer.Screens).Layer(Layers.Map);
            sign.Child("Words").Strip(Anchor.Top, 90).Text("Only this camera shows this text", TextStyles.Label);
            container.Instantiator.AddComponent<TileBacking>(sign.Object).Canvas = sign.Object.Get<Canvas>()!;
        }

        CameraOverrideHandle RequestView(Vector3 center, float size, float priority)
        {
            var handle = handler.RequestOverride();
            (handle.Priority, handle.Config) = (priority, CreateConfig());
            // A square's diagonal is its side times the root of 2, so with an aspect of 1 the size
            // is the side of the area to show: 5 gives about 7.07, and 18 about 25.46.
            handle.Target = new CameraTargetInfoSource { TargetInfo = new(stagePosition + center, CaptureEulers: default, CaptureAspect: 1, CaptureDiagonal: size * MathF.Sqrt(2)) };
            return handle;
        }

        CameraConfig CreateConfig()
        {
            // Reads the smoothing time at the moment of the call, and moving, zooming and rotating
            // share it, so they settle at the same pace.
            var dimension = new CameraConfigDimension(SmoothTime, SpringDamping.NoSpeedLimit);
            return new() { Move = dimension, Zoom = dimension, Rotate = dimension };
        }

        /// <summary>
        /// Here a smaller last argument means a larger picture: 300 pixels at 30 pixels per unit
        /// are 10 units wide.
        /// </summary>
        SceneObject AddSprite(string sprite, Vector3 position, float pixelsPerUnit)
        {
            var node = stageRoot.CreateChild(sprite);
            (node.Layer, node.Transform.LocalPosition) = (Layers.Map, position);
            node.Add<SpriteRenderer>(renderer => (renderer.Sprite, renderer.PixelsPerUnit) = (World.Resources.Load<Sprite>(sprite), pixelsPerUnit));
            return node;
        }
    }
}
