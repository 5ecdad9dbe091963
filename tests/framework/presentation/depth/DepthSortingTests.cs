using Kestra.Vantrel;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class DepthSortingTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Camera camera;
    readonly CameraIdentifierService service;
    readonly CameraDepthSorter sorter;

    public DepthSortingTests()
    {
        camera = test.Add<Camera>("Camera");
        var container = test.Scene.Container;
        container.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
        container.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = test.Add<Camera>("Other", other => other.Depth = 1) });
        container.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = camera });
        container.Bind<CameraIdentifierService>().Single();
        service = container.Resolve<CameraIdentifierService>();
        sorter = service.GetCameraInfo(null)!.DepthManager;
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Depth_layers_are_stacked_from_the_far_end_each_as_thick_as_its_thickest_member()
    {
        var highest = sorter.RequestLens(new(10, null, false));
        sorter.RequestLens(new(5, new Member(2), true));
        sorter.RequestLens(new(5, new Member(1), true));
        sorter.RequestLens(new(0, null, true));
        test.Step();

        (int Layer, float Depth, float Thickness)[] expected = [(0, 990, 0), (5, 989.9f, 2), (10, 987.8f, 0), (7, 989.9f, 0), (-3, 990, 0)];
        Assert.All(expected, layer =>
        {
            Assert.Equal(layer.Depth, sorter.GetDepth(layer.Layer), .001f);
            Assert.Equal(layer.Thickness, sorter.GetThickness(layer.Layer));
        });
        Assert.Equal((5, 10), (sorter.GetCurrentMaxLayer(false), sorter.GetCurrentMaxLayer(true)));
        Assert.Equal([0, 5, 10], sorter.GetLayersToSort());

        highest.Dispose();
        test.Step();
        Assert.Equal(989.9f, sorter.GetDepth(10), .001f);
    }

    [Fact]
    public void A_failing_member_does_not_affect_the_depth_of_other_layers()
    {
        test.ExpectsErrors = true;
        sorter.RequestLens(new(0, new Member(float.NaN), true));
        sorter.RequestLens(new(5, new Member(2), true));
        sorter.RequestLens(new(10, null, true));
        test.Step();
        Assert.Equal(987.8f, sorter.GetDepth(10), .001f);
        Assert.IsType<FormatException>(Assert.Single(test.Entries).Error);
    }

    [Fact]
    public void A_canvas_is_placed_at_the_depth_of_its_layer_while_it_is_enabled()
    {
        var back = AddCanvas(3);
        var front = AddCanvas(1);
        front.Layer = sorter.GetCurrentMaxLayer(false) + 1;
        test.Step();

        Assert.Same(camera, front.Canvas.Camera);
        Assert.Equal((4, 3), (front.Canvas.SortingOrder, back.Canvas.SortingOrder));
        Assert.True(front.Canvas.PlaneDistance < back.Canvas.PlaneDistance);
        Assert.Equal(front.Canvas.PlaneDistance, front.Transform.Position.Z, .001f);

        front.Enabled = false;
        Assert.Equal(3, sorter.GetCurrentMaxLayer(false));
        front.Enabled = true;
        Assert.Equal(4, sorter.GetCurrentMaxLayer(false));
    }

    [Fact]
    public void A_scene_can_override_the_sorting_layer_of_all_its_canvases()
    {
        test.Scene.Container.Bind<SortingLayerOverride>().ToInstance(new(77));

        Assert.Equal(77, AddCanvas(3).Layer);
    }

    [Fact]
    public void A_canvas_with_an_unknown_camera_has_no_depth_layer()
    {
        var canvas = AddCanvas(3, new CameraIdentifier());

        Assert.Null(canvas.RequestLens(new Member(1)));
        Assert.Equal(0, sorter.GetCurrentMaxLayer(true));
    }

    [Theory]
    [InlineData(LayeringMode.Automatic, 1, 988)]
    [InlineData(LayeringMode.Automatic, 0, 990)]
    [InlineData(LayeringMode.AlwaysFallback, 0, 987.9)]
    public void Children_keep_their_place_on_the_screen_when_they_are_moved_to_a_depth_layer(LayeringMode mode, float relativePosition, float expected)
    {
        var source = AddCanvas(2);
        source.RequestLens(new Member(2));
        sorter.RequestLens(new(9, null, true));
        var holder = source.Object.CreateChild("Group", isRect: true);
        ((UIRect)holder.Transform).AnchoredPosition = new(200, -300);
        var child = holder.CreateChild("Figure", isRect: true);
        test.Scene.Container.Instantiator.AddComponent<CameraDepthSorterLayoutGroup>(holder);
        var group = holder.Get<CameraDepthSorterLayoutGroup>()!;
        (group.depthLayerSource, group.fallbackLayer, group.layeringMode, group.RelativePositionWithinLayer) = (source, 9, mode, relativePosition);
        group.Padding = new(10);
        test.Step(2);

        Assert.Equal(expected, child.Transform.Position.Z, .01f);
        var rect = (UIRect)child.Transform;
        Assert.Equal(new(80, 80), rect.SizeDelta);
        AssertNear(camera.WorldToScreen(holder.Transform.ToWorld(new(40, 40, 0))), camera.WorldToScreen(rect.ToWorld(new(rect.Rect.Max, 0))));
    }

    CameraDepthSorterCanvas AddCanvas(int layer, CameraIdentifier? identifier = null)
    {
        var node = test.Scene.Create("Canvas");
        node.Add<Canvas>();
        var canvas = test.Scene.Container.Instantiator.AddComponent<CameraDepthSorterCanvas>(node);
        (canvas.layer, canvas.identifier) = (layer, identifier);
        canvas.Initialize();
        return canvas;
    }

    static void AssertNear(Vector3 expected, Vector3 actual)
    {
        Assert.Equal(expected.X, actual.X, .02f);
        Assert.Equal(expected.Y, actual.Y, .02f);
    }

    sealed class Member(float size) : ICameraDepthSorterComponent
    {
        public void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer) =>
            newSizeInLayer = float.IsNaN(size) ? throw new FormatException() : size;
    }
}
