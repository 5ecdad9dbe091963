using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Pictures on a screen that move in front of a figure or behind it, without changing where they appear and how large.</summary>
sealed class ArtDepthPage : GalleryPage
{
    public override string Name => "Pictures at different depths";

    public override void Build(TemplateNode page)
    {
        page.Child("Film").Rect(Anchor.Top, 0, -220, 1041, 1200).Add<RawImage>(image => image.CornerRadius = 40);
        page.Child("Panel").At(42, 1460, 1041, 460).Panel();
        AddSlider("Depth of the gifts", 1490, 0);
        AddSlider("Depth of the stars", 1610, .5f);
        page.Child("Name").At(92, 1740, 700, 92).Text("Cup in front of the planet", TextStyles.Label, TextAlign.Left);
        page.Child("Round").At(880, 1740, 156, 92).Toggle();
        page.Child("Hint").At(42, 1950, 1041, 70).Text("Pictures must keep their size and place at every depth", TextStyles.Label);

        void AddSlider(string name, float y, float value)
        {
            page.Child("Name").At(92, y, 420, 90).Text(name, TextStyles.Label, TextAlign.Left);
            page.Child(name).At(530, y, 506, 90).Slider(value);
        }
    }

    public override void Opened(SceneObject page)
    {
        var stage = RenderedStage.Open(page.Transform.Find("Film")!.Object.Get<RawImage>()!);
        var camera = stage.Camera;
        (camera.IsOrthographic, camera.FieldOfView, camera.SortsByDistance) = (false, 60, true);
        var services = stage.Services;
        services.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
        services.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = camera });
        services.Bind<CameraIdentifierService>().Single();
        services.Bind<CameraDepthSorter>().ToGetter<CameraIdentifierService>(static cameras => cameras.GetCameraInfo(identifier: null)!.DepthManager).Single();

        var screen = new TemplateNode(stage.Root.CreateChild("Screen", isRect: true), "gallery/artdepth", page.World.Resources).Layer(Layers.Map);
        screen.Add<Canvas>(canvas => canvas.Camera = camera);
        var handler = services.Instantiator.AddComponent<CameraDepthSorterCanvas>(screen.Object);
        var controller = services.Instantiator.AddComponent<ManagerArtDepthController>(screen.Object);
        (controller.depthHandler, controller.RelativePositionWithinLayer) = (handler, 0);
        for (int i = 0; i < 3; i++) controller.ToControl.Add(AddIcon("kit/icons/gift", -300 + i * 300, 300).Add<ArtDepthOffsetMeshEffect>());

        var cup = AddIcon("kit/icons/tea", 0, 0);
        var cupDepth = cup.Add<ArtDepthOffsetMeshEffect>();
        // Moves the cup towards the camera by the length of its own rectangle, while the lowest toggle is on.
        var rectController = screen.Add<RectangleArtDepthController>(rectController => rectController.parentRect = cup.UIRect);

        // The layout group moves its children in depth, and scales them so that they look the same.
        var row = AddIcon("kit/icons/stars_3", 0, -320);
        var layout = services.Instantiator.AddComponent<CameraDepthSorterLayoutGroup>(row.Object);
        (layout.depthLayerSource, layout.RelativePositionWithinLayer) = (handler, .5f);
        row.Child("Held").Layer(Layers.Map).Rect(Anchor.Center, 0, 0, 100, 100).Frame("kit/frames/highlight");

        var planet = stage.AddSprite("kit/icons/planet_ember", 0, 0, 1).Object.Add<Figure>();
        planet.Camera = camera;
        // CountsAsLayerable matters only to canvases that are brought to the front, and this page has none.
        services.Resolve<CameraDepthSorter>().RequestLens(new(handler.Layer, planet, CountsAsLayerable: true));

        OnSliderChanged("Depth of the gifts", value => controller.RelativePositionWithinLayer = value);
        OnSliderChanged("Depth of the stars", value => layout.RelativePositionWithinLayer = value);
        page.Transform.Find("Round")!.Object.Get<Toggle>()!.OnChanged += isOn =>
        {
            if (isOn) rectController.ToControl.Add(cupDepth);
            else rectController.ToControl.Clear();
            // The controller doesn't reset the distance when it no longer controls the cup.
            cupDepth.Distance = 0;
        };

        void OnSliderChanged(string name, Action<float> change) => page.Transform.Find(name)!.Object.Get<Slider>()!.OnChanged += change;

        TemplateNode AddIcon(string picture, float x, float y)
        {
            var icon = screen.Child(picture).Layer(Layers.Map).Rect(Anchor.Center, x, y, 260, 260);
            icon.Picture(picture);
            return icon;
        }
    }

    public override void Interact(SceneObject page)
    {
        page.Transform.Find("Depth of the gifts")!.Object.Get<Slider>()!.Value = 1;
        page.Transform.Find("Round")!.Object.Get<Toggle>()!.IsOn = true;
    }

    /// <summary>A figure in the middle of its depth layer, two thirds as wide as the picture.</summary>
    sealed class Figure : Component, ICameraDepthSorterComponent
    {
        const float Thickness = 20;

        public Camera Camera = null!;

        public void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer)
        {
            newSizeInLayer = Thickness;
            // PreviousLayerDepth is the distance to the far end of the figure's own layer.
            float distance = info.PreviousLayerDepth - Thickness / 2;
            Transform.Position = Camera.Transform.Position + Camera.Transform.Forward * distance;
            Transform.LocalScale = new(Camera.SizeAt(distance).X * .66f);
        }
    }
}
