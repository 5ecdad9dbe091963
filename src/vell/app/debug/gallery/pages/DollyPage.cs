/*
 * Stages six planets in a separate rendered scene whose picture appears on the page, and moves a
 * camera around them with a slider. Build lays out the picture and the controls, and Opened
 * creates the stage, binds its camera for the world map components, and connects the controls by
 * node name. The slider goes through MoveCamera to the dolly, which asks the shared camera handler
 * for a new place. The letter's flight is separate: CreateFlight prepares a timeline that the
 * button plays along PathAroundPlanets.
 */
using Kestra.Vantrel.CameraTools;
using Vell.Game.Menu;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>A camera that is moved around some planets, which can turn to face it, and a letter that flies along a path.</summary>
sealed class DollyPage : GalleryPage
{
    /// <summary>The radius of the circle on which the planets stand.</summary>
    const float PlanetDistance = 5;
    /// <summary>
    /// The horizontal distance from the centre before MoveCamera multiplies it by the zone's factor
    /// for the current fraction.
    /// </summary>
    const float CameraDistance = 13;

    /// <summary>
    /// One entry per place on the circle, so the length also sets the angle between neighbours: six
    /// entries stand 60 degrees apart.
    /// </summary>
    static readonly string[] planets = ["bloom", "ember", "frost", "bloom", "ember", "frost"];

    public override string Name => "Camera around planets";
    public override float SecondsAfterInteraction => 1.2f;

    public override void Build(TemplateNode page)
    {
        page.Child("Film").At(42, 220, 1041, 1100).Add<RawImage>(image => image.CornerRadius = 40);
        page.Child("Panel").At(42, 1350, 1041, 380).Panel();
        page.Child("AroundName").At(92, 1390, 300, 90).Text("Orbit", TextStyles.Label, TextAlign.Left);
        page.Child("Around").At(400, 1390, 636, 90).Slider(0);
        page.Child("FacesName").At(92, 1510, 700, 92).Text("Planets face the camera", TextStyles.Label, TextAlign.Left);
        page.Child("Faces").At(880, 1510, 156, 92).Toggle(isOn: true);
        page.Child("StandsName").At(92, 1620, 700, 92).Text("Dolly active (must change nothing)", TextStyles.Label, TextAlign.Left);
        page.Child("Stands").At(880, 1620, 156, 92).Toggle(isOn: true);
        page.Child("Fly").At(262, 1780, 600, 164).Button(KitColor.Amber, "Fly the letter around");
    }

    public override void Opened(SceneObject page)
    {
        var stage = RenderedStage.Open(page.Transform.Find("Film")!.Object.Get<RawImage>()!);
        var camera = stage.Camera;
        (camera.IsOrthographic, camera.FieldOfView, camera.SortsByDistance) = (false, 50, true);
        camera.Transform.LocalPosition = new(0, 12, -16);
        camera.Transform.Rotation = Angles.LookAlong(stage.Root.Transform.Position - camera.Transform.Position);
        // This handler goes into the sub-container below, so it has to be created from the stage's
        // own services first.
        var handler = stage.Services.Instantiator.AddComponent<TargetCamera>(camera.Object);
        handler.targetCam = camera;
        // The stage has a single camera, so the interface, planetary and node roles all get the
        // same one, and both handler roles the same handler.
        var services = stage.Services.CreateSubContainer(container =>
        {
            container.Bind<ICameraHandlerSource>().ToInstance(handler);
            container.Bind<IWorldMapCameraSourceProvider>().ToInstance(new WorldMapCameraSourceProvider
            {
                UIRawCamera = camera,
                PlanetaryRawCamera = camera,
                NodeRawCamera = camera,
                PlanetaryHandler = handler,
                NodeHandler = handler,
            });
        }, stage.Root.Transform);

        var zone = stage.Root.Add<ZoneBackground>(zone =>
        {
            // The camera is highest halfway around.
            (zone.orbitRotationDegrees, zone.orbitCamHeight) = (360, new(new(0, 3, 0, 0), new(.5f, 9, 0, 0), new(1, 3, 0, 0)));
            zone.soundBackgroundLooping = page.World.Resources.Load<AudioClip>("audio/effects/planet_garden_loop");
        });
        var galaxy = stage.Root.Add<GalaxyBackground>(galaxy => galaxy.soundBackgroundLooping = page.World.Resources.Load<AudioClip>("audio/effects/planet_veil_loop"));
        AddSoundLoop(zone.SoundBackgroundLooping!, .6f);
        AddSoundLoop(galaxy.SoundBackgroundLooping!, .4f);

        // Collected so that the toggle can switch the planets' components together.
        var facingComponents = new List<GRBWorldMapFaceBackgroundCamera>();
        for (int i = 0; i < planets.Length; i++)
        {
            // Planet 1 stands at 60 degrees, which is x = 5 * 0.5 = 2.5 and z = 5 * 0.87 = 4.33.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / planets.Length);
            var planetParent = stage.Root.CreateChild("Place");
            planetParent.Transform.LocalPosition = new(cos * PlanetDistance, 0, sin * PlanetDistance);
            // Objects that face the camera show it their back, so the picture is turned round.
            stage.AddSprite("kit/icons/planet_" + planets[i], 0, 0, 2.6f, planetParent).Transform.LocalEulerAngles = new(0, 180, 0);
            // The component sits on the parent, so the half turn of the sprite inside it is kept
            // while the parent turns.
            facingComponents.Add(services.Instantiator.AddComponent<GRBWorldMapFaceBackgroundCamera>(planetParent));
        }

        // The dolly gets its configuration first, then its injected services, and joins the stage
        // after that. Initialize comes last, when a position has been requested.
        var dolly = new SceneObject("Dolly");
        dolly.Add<DollyCamera>(dollyCamera => dollyCamera.cameraConfig = new MapCameraMotion { MoveTime = .4f, ZoomTime = .4f });
        services.InjectTree(dolly);
        dolly.Transform.SetParent(stage.Root.Transform, keepWorldPlace: false);
        var dollyCamera = dolly.Get<DollyCamera>()!;
        var centre = stage.Root.Transform.Position;
        // Requests the starting place, then jumps there, so that the page doesn't open with a
        // camera still on its way.
        MoveCamera(0);
        dollyCamera.Initialize();
        handler.CameraHandler!.JumpToDestination();

        OnToggled("Faces", isOn => facingComponents.ForEach(component => component.Enabled = isOn));
        // Shows that the dolly controls the camera even while it is inactive: it holds its request until it is destroyed.
        OnToggled("Stands", dolly.SetActive);
        page.Transform.Find("Around")!.Object.Get<Slider>()!.OnChanged += MoveCamera;
        var letter = stage.AddSprite("kit/icons/letter", 0, 0, 1.2f);
        // This component is not in facingComponents, so the toggle for the planets leaves the
        // letter facing the camera.
        services.Instantiator.AddComponent<GRBWorldMapFaceBackgroundCamera>(letter.Object);
        // The camera sees the letter from behind, too.
        letter.FlipX = true;
        // CreateFlight runs once, here. The click is bound to Play of that one director, so
        // further clicks reuse it.
        page.Transform.Find("Fly")!.Object.Get<Button>()!.OnClick += CreateFlight(letter.Transform, centre).Play;

        void AddSoundLoop(AudioClip clip, float volume)
        {
            // The clip and volume are set before injection, and the object joins the stage last,
            // as with the dolly.
            var loop = new SceneObject(clip.Name);
            loop.Add<LoopingAudioConfig>(config => (config.audioClip, config.audioMixerGroup, config.vol) = (clip, CVXAudioClipType.Menu, volume));
            services.InjectTree(loop);
            loop.Transform.SetParent(stage.Root.Transform, keepWorldPlace: false);
        }

        // Turns a fraction of the orbit into a camera place that looks at the centre. At 0 the
        // camera stands on the negative z side at height 3, and at 0.5 it has turned 180 degrees
        // to the positive side at height 9.
        void MoveCamera(float fraction)
        {
            var (sin, cos) = MathF.SinCos(fraction * zone.OrbitRotationDegrees * MathF.PI / 180);
            float distance = CameraDistance * zone.OrbitCameraHorizontalDistanceForT(fraction);
            dollyCamera.RepositionAndLookAt(centre + new Vector3(sin * distance, zone.OrbitCameraHeightForT(fraction), -cos * distance), centre);
        }

        void OnToggled(string name, Action<bool> onChange) => page.Transform.Find(name)!.Object.Get<Toggle>()!.OnChanged += onChange;
    }

    public override void Interact(SceneObject page)
    {
        // With an orbit of 360 degrees this is 0.12 * 360 = 43.2 degrees.
        page.Transform.Find("Around")!.Object.Get<Slider>()!.Value = .12f;
        page.Transform.Find("Fly")!.Object.Get<Button>()!.Click();
    }

    /// <summary>
    /// Builds a timeline of one five-second clip. The clip holds just a key, which SetReference
    /// resolves to the path on this director, and Bind names the transform that the track moves.
    /// Both must use the same key and track as the asset.
    /// </summary>
    static TimelineDirector CreateFlight(Transform letter, Vector3 centre)
    {
        const string PathKey = "Round";
        var track = new CameraPathFollowTrack("Letter") { Clips = { new("Flight", start: 0, duration: 5, PathKey) } };
        var director = letter.Object.Add<TimelineDirector>(director => director.Asset = new("Flight") { RootTracks = { track } });
        director.Bind(track, letter);
        director.SetReference(PathKey, new PathAroundPlanets(centre));
        return director;
    }

    /// <summary>A path once around all planets, which goes up and down between them.</summary>
    sealed record PathAroundPlanets(Vector3 Centre) : ICameraPath
    {
        /// <summary>
        /// The position is an angle in radians, so the range from 0 to Tau is one full round.
        /// </summary>
        public float MinPosition => 0;
        public float MaxPosition => MathF.Tau;

        /// <summary>
        /// The height is 1.6 * |sin(3 * position)|. It is 0 at multiples of 60 degrees, where the
        /// planets stand, and 1.6 halfway between them, as at 30 degrees. The factor 0 applies at
        /// exactly the two ends of the range, so MaxPosition and the comparison below must stay the
        /// same constant.
        /// </summary>
        public Vector3 Evaluate(float position)
        {
            var (sin, cos) = MathF.SinCos(position);
            var point = new Vector3(cos * PlanetDistance, 1.6f * MathF.Abs(MathF.Sin(position * 3)), sin * PlanetDistance);
            // The letter rests in the centre before and after the flight.
            return Centre + point * (position is 0 or MathF.Tau ? 0 : 1);
        }
    }
}
