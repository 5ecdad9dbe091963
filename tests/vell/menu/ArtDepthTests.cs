using Kestra.Vantrel;
using Vell.Framework.Presentation;
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class ArtDepthTests
{
    /// <summary>The figure stands between the screen and the front of the screen's layer.</summary>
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
        container.Bind<CameraDepthSorter>().ToGetter<CameraIdentifierService>(static cameras => cameras.GetCameraInfo(null)!.DepthManager).Single();

        var screen = new TemplateNode(test.Scene.Create("Screen"), "", test.World.Resources).Canvas();
        var handler = container.Instantiator.AddComponent<CameraDepthSorterCanvas>(screen.Object);
        var texture = new PixelTexture("Picture", 1, 1);
        var picture = screen.Child("Picture").Rect(Anchor.Center, 0, 0, 300, 200);
        picture.Add<RawImage>().Texture = texture;
        var effect = picture.Add<ArtDepthOffsetMeshEffect>();
        var controller = container.Instantiator.AddComponent<ManagerArtDepthController>(screen.Object);
        (controller.depthHandler, controller.RelativePositionWithinLayer) = (handler, position);
        controller.ToControl.Add(effect);

        var figure = test.Add<Figure>("Figure");
        container.Resolve<CameraDepthSorter>().RequestLens(new(handler.Layer, figure, true));
        test.Step(3);
        figure.Transform.Position = new(0, 0, handler.Canvas.PlaneDistance - Figure.Thickness / 2);
        var frame = new RenderFrame();
        test.World.Frame(.1, renderFrame: frame);

        var batches = frame[0].List.Batches.ToArray();
        Assert.Equal(isInFront, batches[^1].Texture == texture);
        var corners = frame[0].List.Vertices.ToArray();
        Assert.Contains(corners, corner => MathF.Abs(corner.Position.Z - handler.Canvas.PlaneDistance) < .01f);
    }

    [Fact]
    public void Animations_can_change_the_material_of_one_text_and_the_order_of_a_canvas()
    {
        using var test = new TestWorld();
        var (text, otherText) = (test.Add<Label>(), test.Add<Label>());
        text.Style = otherText.Style = TextStyle.Default with { Material = new("Shine", Shaders.Tint) };
        text.Object.Add<RichTextMaterialAnimator>(animator => (animator.textMesh, animator.materialValue, animator.color) = (text, "Add", new(1, 0, 0)));
        var canvas = test.Add<Canvas>();
        canvas.Object.Add<AnimatableSubCanvasSorter>().index = 3.5f;
        test.Step();

        Assert.Equal(new(1, 0, 0, 1), text.Look!.Material.Get("Add"));
        Assert.Equal(default, otherText.Style.Material.Get("Add"));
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
