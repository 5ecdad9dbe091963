using Kestra.Vantrel;
using Vell.Framework.Presentation;
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class ArtDepthTests
{
    /// <summary>The figure stands between the screen and the front of the screen's layer. The position is 0 at the screen and 1 at that front.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(.25f, false)]
    [InlineData(1, true)]
    public void A_picture_moved_to_the_front_is_drawn_over_a_figure_and_keeps_its_size(float position, bool isInFront)
    {
        using var test = new TestWorld();
        var camera = test.Add<Camera>("Camera", static camera => camera.SortsByDistance = true);
        var container = test.Scene.Container;
        container.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
        container.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = camera });
        container.Bind<CameraIdentifierService>().Single();
        container.Bind<CameraDepthSorter>().ToGetter<CameraIdentifierService>(static cameras => cameras.GetCameraInfo(identifier: null)!.DepthManager).Single();

        var screen = new TemplateNode(test.Scene.Create("Screen"), "", test.World.Resources).Canvas();
        var canvasSorter = container.Instantiator.AddComponent<CameraDepthSorterCanvas>(screen.Object);
        var texture = new PixelTexture("Picture", 1, 1);
        var picture = screen.Child("Picture").Rect(Anchor.Center, 0, 0, 300, 200);
        picture.Add<RawImage>().Texture = texture;
        var effect = picture.Add<ArtDepthOffsetMeshEffect>();
        var controller = container.Instantiator.AddComponent<ManagerArtDepthController>(screen.Object);
        (controller.depthHandler, controller.RelativePositionWithinLayer) = (canvasSorter, position);
        controller.ToControl.Add(effect);

        var figure = test.Add<Figure>("Figure");
        // A layer that counts as layerable is considered when the highest layer is determined.
        container.Resolve<CameraDepthSorter>().RequestLens(new(canvasSorter.Layer, figure, CountsAsLayerable: true));
        // The screen moves to the distance of its layer.
        test.Step(3);
        figure.Transform.Position = new(0, 0, canvasSorter.Canvas.PlaneDistance - Figure.Thickness / 2);
        var frame = new RenderFrame();
        test.World.Frame(.1, renderFrame: frame);

        // The last batch is drawn over all others.
        var drawList = frame[0].List;
        Assert.Equal(isInFront, drawList.Batches.ToArray()[^1].Texture == texture);
        // The picture's corners stay at the distance of the screen: nearer to the camera, it would look larger.
        Assert.Contains(drawList.Vertices.ToArray(), corner => MathF.Abs(corner.Position.Z - canvasSorter.Canvas.PlaneDistance) < .01f);
    }

    [Fact]
    public void Animations_can_change_the_material_of_a_single_text_and_the_sorting_order_of_a_canvas()
    {
        using var test = new TestWorld();
        var (text, otherText) = (test.Add<Label>(), test.Add<Label>());
        text.Style = otherText.Style = TextStyle.Default with { Material = new("Shine", Shaders.Tint) };
        text.Object.Add<RichTextMaterialAnimator>(animator => (animator.textMesh, animator.materialValue, animator.color) = (text, "Add", new(1, 0, 0)));
        var canvas = test.Add<Canvas>();
        canvas.Object.Add<AnimatableSubCanvasSorter>().index = 3.5f;
        test.Step();

        // The animated text gets a look of its own. The material that both texts share stays the same.
        Assert.Equal(new(1, 0, 0, 1), text.Look!.Material.Get("Add"));
        Assert.Equal(default, otherText.Style.Material.Get("Add"));
        // The animated index is rounded.
        Assert.Equal(4, canvas.SortingOrder);
    }

    sealed class Figure : Renderer, ICameraDepthSorterComponent
    {
        public const float Thickness = 20;

        public void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer) => newSizeInLayer = Thickness;

        protected override void Draw(DrawList list, Camera camera) =>
            list.AddRect(PixelTexture.White, Material, Transform.LocalToWorld, Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.One, uint.MaxValue);
    }
}
