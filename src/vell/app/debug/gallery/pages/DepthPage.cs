using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Three screens on the depth layers 2, 4 and 6, and a planet that can stand in front of them, behind them and in between.</summary>
sealed class DepthPage : GalleryPage
{
    public override string Name => "Depth layers";

    public override void Build(TemplateNode page)
    {
        var view = page.Child("Stage").At(42, 210, 1041, 1560);
        var picture = view.Add<RawImage>(image => image.CornerRadius = 40);
        var stage = view.Add<Stage>(stage => stage.Picture = picture);
        var panel = page.Child("Panel").At(42, 1800, 1041, 300).Panel();
        var label = panel.Child("Layer").At(92, 1840, 941, 90).Text("The planet is on layer 3", TextStyles.Label);
        panel.Child("Slider").At(122, 1950, 881, 90).Slider(value: 3, max: 7, wholeNumbers: true).OnChanged += layer =>
        {
            stage.Layer = (int)layer;
            label.Text = $"The planet is on layer {layer}";
        };
    }

    public override void Interact(SceneObject page) => page.GetInChildren<Slider>()!.Value = 5;

    /// <summary>The screens and the planet, far away from everything else, and the camera that shows them in the picture on the page.</summary>
    sealed class Stage : Component, ICameraDepthSorterComponent
    {
        /// <summary>The width at which the planet appears, in units of the screen.</summary>
        const float PlanetSize = 700;

        /// <summary>How much depth the planet takes up in its layer, in units.</summary>
        const float Thickness = 2;

        SceneObject stageRoot = null!;
        Camera camera = null!;
        SpriteRenderer planet = null!;
        IMutableDestructibleLens<CameraDepthSorterConfig> lens = null!;

        public RawImage Picture = null!;

        // CountsAsLayerable matters only to canvases that are brought to the front, and this page has none.
        public int Layer { set => lens.SetData(new(value, this, CountsAsLayerable: true)); }

        /// <summary>Moves the planet to the distance of its layer, and scales it so that it always looks equally large.</summary>
        public void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer)
        {
            newSizeInLayer = Thickness;
            // PreviousLayerDepth is the distance to the far end of the planet's own layer.
            float distance = info.PreviousLayerDepth - Thickness / 2;
            var transform = planet.Transform;
            transform.Position = camera.Transform.Position + camera.Transform.Forward * distance;
            transform.LocalScale = new(camera.SizeAt(distance).X * PlanetSize / ScreenInfo.CanvasWidth);
        }

        protected override void Created()
        {
            stageRoot = Object.Scene!.Create("Bands");
            stageRoot.Transform.LocalPosition = new(0, -3000, 0);
            camera = stageRoot.CreateChild("Camera").Add<Camera>(camera =>
            {
                (camera.LayerMask, camera.Depth, camera.SortsByDistance) = (Layers.Mask(Layers.Map), -1, true);
                camera.Background = Color.FromHex("#241457");
                Picture.Texture = camera.Target = new("Bands", 1041, 1560);
            });
            planet = stageRoot.CreateChild("Planet").Add<SpriteRenderer>(renderer =>
            {
                renderer.Sprite = World.Resources.Load<Sprite>("kit/icons/planet_ember");
                renderer.PixelsPerUnit = renderer.Sprite.Size.X;
            });
            planet.Object.Layer = Layers.Map;

            var container = Object.Scene.Container.CreateSubContainer(defaultParent: stageRoot.Transform);
            container.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
            container.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = camera });
            container.Bind<CameraIdentifierService>().Single();
            lens = container.Resolve<CameraIdentifierService>().GetCameraInfo(identifier: null)!.DepthManager.RequestLens(new(Layer: 3, this, CountsAsLayerable: true));
            for (int i = 0; i < 3; i++) AddScreen(container, layer: 2 + i * 2, 60 + i * 200, 420 + i * 300);
        }

        protected override void Destroyed() => stageRoot.Destroy();

        void AddScreen(Container container, int layer, float x, float y)
        {
            var screen = new TemplateNode(stageRoot.CreateChild($"Layer {layer}", isRect: true), "gallery/depth", World.Resources).Layer(Layers.Map);
            screen.Add<Canvas>();
            var panel = screen.Child("Panel").At(x, y, 560, 460).Layer(Layers.Map);
            panel.LightPanel();
            panel.Child("Text").At(x + 30, y + 20, 500, 80).Layer(Layers.Map).Text($"Layer {layer}", TextStyles.Label, TextAlign.Left);
            container.Instantiator.AddComponent<CameraDepthSorterCanvas>(screen.Object).Layer = layer;
        }
    }
}
