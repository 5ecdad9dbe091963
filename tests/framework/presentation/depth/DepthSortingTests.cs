/*
 * Checks how a camera's depth sorter assigns depths to numbered layers, and how canvases and
 * layout groups use those depths. The constructor binds two cameras and takes the sorter of the
 * default one. Tests register layers with RequestLens, directly on the sorter or through a canvas,
 * run a frame with test.Step so that depths are calculated, and then read them back. Member stands
 * in for the content of a layer: it reports a fixed thickness or throws. Expected depths are
 * counted down from FarEnd, subtracting the thickness of the layers behind and one Gap per step.
 */
using Kestra.Vantrel;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class DepthSortingTests : IDisposable
{
    /// <summary>The distance from the camera at which the first layer begins, and the one between two layers.</summary>
    const float FarEnd = 990, Gap = .1f;

    readonly TestWorld test = new();
    readonly Camera camera;
    readonly CameraIdentifierService service;
    readonly CameraDepthSorter sorter;

    /// <summary>
    /// Both configurations are bound without an identifier, so their order decides which camera is
    /// the default one. "Camera" is bound after "Other" and therefore wins, although "Other" has
    /// the higher Depth. Swapping the two bindings would give the tests the sorter of the wrong
    /// camera.
    /// </summary>
    public DepthSortingTests()
    {
        camera = test.Add<Camera>("Camera");
        var container = test.Scene.Container;
        container.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
        container.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = test.Add<Camera>("Other", other => other.Depth = 1) });
        container.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = camera });
        container.Bind<CameraIdentifierService>().Single();
        service = container.Resolve<CameraIdentifierService>();
        // Null for the default camera. Of several without an identifier, that is the last one.
        sorter = service.GetCameraInfo(null)!.DepthManager;
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Depth_layers_are_stacked_from_the_far_end_each_as_thick_as_its_thickest_member()
    {
        // The lens is kept because disposing it is what removes layer 10 again at the end of the
        // test. The layers are requested from highest to lowest, so the expected stacking can't
        // come from the order of the requests.
        var highest = sorter.RequestLens(new(Layer: 10, DepthComponent: null, CountsAsLayerable: false));
        // Two members share layer 5 with sizes 2 and 1. The layer gets the larger size, not the
        // sum of 3, so layer 10 begins at 990 - 0.1 - 2 - 0.1 = 987.8.
        sorter.RequestLens(new(Layer: 5, new Member(2), CountsAsLayerable: true));
        sorter.RequestLens(new(Layer: 5, new Member(1), CountsAsLayerable: true));
        sorter.RequestLens(new(Layer: 0, DepthComponent: null, CountsAsLayerable: true));
        test.Step();

        (int Layer, float Depth, float Thickness)[] expected =
        [
            (0, FarEnd, 0), (5, FarEnd - Gap, 2), (10, FarEnd - Gap - 2 - Gap, 0),
            (7, FarEnd - Gap, 0), (-3, FarEnd, 0), // unused layers have the depth of the next lower one
        ];
        Assert.All(expected, layer =>
        {
            Assert.Equal(layer.Depth, sorter.GetDepth(layer.Layer), .001f);
            Assert.Equal(layer.Thickness, sorter.GetThickness(layer.Layer));
        });
        // Layer 10 doesn't count as layerable: it is left out when the highest layer is determined, unless the caller overrides that.
        Assert.Equal(5, sorter.GetCurrentMaxLayer(overrideLayerable: false));
        // The override brings layer 10 back into the comparison, so the result rises from 5 to 10.
        Assert.Equal(10, sorter.GetCurrentMaxLayer(overrideLayerable: true));
        Assert.Equal([0, 5, 10], sorter.GetLayersToSort());

        // Without its only lens, layer 10 is unused and takes the depth of layer 5, the next lower
        // one: 990 - 0.1 = 989.9. The frame in between is needed because depths are read from the
        // last calculation.
        highest.Dispose();
        test.Step();
        Assert.Equal(FarEnd - Gap, sorter.GetDepth(10), .001f);
    }

    [Fact]
    public void A_failing_member_does_not_affect_the_depth_of_other_layers()
    {
        test.ExpectsErrors = true;
        // This member throws when it is asked for its size, so its layer counts as having no
        // thickness. Layer 5 then still begins at 989.9 and layer 10 at 987.8, just as if layer 0
        // were empty.
        sorter.RequestLens(new(Layer: 0, new Member(size: null), CountsAsLayerable: true));
        sorter.RequestLens(new(Layer: 5, new Member(2), CountsAsLayerable: true));
        sorter.RequestLens(new(Layer: 10, DepthComponent: null, CountsAsLayerable: true));
        test.Step();
        Assert.Equal(FarEnd - Gap - 2 - Gap, sorter.GetDepth(10), .001f);
        // Single also proves that the failure was logged once and that nothing else was logged.
        Assert.IsType<FormatException>(Assert.Single(test.Entries).Error);
    }

    [Fact]
    public void A_canvas_is_placed_at_the_depth_of_its_layer_while_it_is_enabled()
    {
        var back = AddCanvas(layer: 3);
        var front = AddCanvas(layer: 1);
        // The highest layer is 3 at this point, so the front canvas moves from 1 to 4. This shows
        // that a changed Layer replaces the one requested when the canvas was initialized.
        front.Layer = sorter.GetCurrentMaxLayer(overrideLayerable: false) + 1;
        test.Step();

        Assert.Same(camera, front.Canvas.Camera);
        Assert.Equal((4, 3), (front.Canvas.SortingOrder, back.Canvas.SortingOrder));
        // A higher layer is nearer to the camera, so its plane distance is the smaller one.
        Assert.True(front.Canvas.PlaneDistance < back.Canvas.PlaneDistance);
        Assert.Equal(front.Canvas.PlaneDistance, front.Transform.Position.Z, .001f);

        front.Enabled = false;
        // No frame is run between the switch and the query: the highest layer follows the enabled
        // state at once, whereas depths wait for the next step.
        Assert.Equal(3, sorter.GetCurrentMaxLayer(overrideLayerable: false));
        front.Enabled = true;
        Assert.Equal(4, sorter.GetCurrentMaxLayer(overrideLayerable: false));
    }

    [Fact]
    public void A_scene_can_override_the_sorting_layer_of_all_its_canvases()
    {
        // The override has to be bound before the canvas is created. It takes precedence over the
        // 3 that AddCanvas writes to the layer field.
        test.Scene.Container.Bind<SortingLayerOverride>().ToInstance(new(77));

        Assert.Equal(77, AddCanvas(layer: 3).Layer);
    }

    [Fact]
    public void A_canvas_with_an_unknown_camera_has_no_depth_layer()
    {
        // No configuration was bound with this identifier, so no camera is found for the canvas.
        // RequestLens then returns null, and since nothing was registered with the default sorter
        // either, its highest layer is 0.
        var canvas = AddCanvas(layer: 3, new CameraIdentifier());

        Assert.Null(canvas.RequestLens(new Member(1)));
        Assert.Equal(0, sorter.GetCurrentMaxLayer(overrideLayerable: true));
    }

    // The canvas has the farthest layer, which is 2 thick. The fallback layer lies in front of it.
    [Theory]
    [InlineData(LayeringMode.Automatic, 1, FarEnd - 2)]
    [InlineData(LayeringMode.Automatic, 0, FarEnd)]
    [InlineData(LayeringMode.AlwaysFallback, 0, FarEnd - 2 - Gap)]
    public void Children_keep_their_place_on_the_screen_when_they_are_moved_to_a_depth_layer(LayeringMode mode, float relativePosition, float expectedDepth)
    {
        const int FallbackLayer = 9;
        var source = AddCanvas(layer: 2);
        // Gives layer 2 its thickness. The layer spans the depths from 990 to 988, and a relative
        // position of 0 means its far side and 1 its near side. The fallback layer follows at 990
        // - 2 - 0.1 = 987.9.
        source.RequestLens(new Member(2));
        sorter.RequestLens(new(FallbackLayer, DepthComponent: null, CountsAsLayerable: true));
        var holder = source.Object.CreateChild("Group", isRect: true);
        ((UIRect)holder.Transform).AnchoredPosition = new(200, -300);
        var child = holder.CreateChild("Figure", isRect: true);
        test.Scene.Container.Instantiator.AddComponent<CameraDepthSorterLayoutGroup>(holder);
        var group = holder.Get<CameraDepthSorterLayoutGroup>()!;
        (group.depthLayerSource, group.fallbackLayer, group.layeringMode, group.RelativePositionWithinLayer) = (source, FallbackLayer, mode, relativePosition);
        group.Padding = new(10);
        test.Step(2);

        Assert.Equal(expectedDepth, child.Transform.Position.Z, .01f);
        // The group is 100 x 100 large, so its padding leaves 80 x 80. The upper right corner is 40 from the centre.
        var rect = (UIRect)child.Transform;
        Assert.Equal(new(80, 80), rect.SizeDelta);
        // The corners are compared on the screen and not in the world, because the child may lie
        // nearer to the camera than its holder. With perspective, it only looks unchanged if its
        // position and scale make up for the difference in depth.
        AssertNear(camera.WorldToScreen(holder.Transform.ToWorld(new(40, 40, 0))), camera.WorldToScreen(rect.ToWorld(new(rect.Rect.Max, 0))));
    }

    /// <summary>
    /// Fields are filled in between adding the component and calling Initialize, so that Initialize
    /// already finds the layer and the identifier. A null identifier selects the default camera.
    /// </summary>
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

    /// <param name="size">Null to throw an exception instead of reporting a size.</param>
    sealed class Member(float? size) : ICameraDepthSorterComponent
    {
        public void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer) =>
            newSizeInLayer = size ?? throw new FormatException();
    }
}
