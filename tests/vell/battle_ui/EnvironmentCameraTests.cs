/*
 * Checks two pieces of camera geometry: how competing lenses set the scale and rotation of the
 * camera's handle, and how a rectangle is fitted to the camera's aspect ratio. The lenses act on
 * the handle at once, so no frames are run.
 */
using Vell.Framework.Presentation;
using Vell.Game.BattleUi;

namespace Vell.Tests.BattleUi;

public class EnvironmentCameraTests
{
    [Fact]
    public void The_camera_lens_with_the_highest_priority_decides_rotation_and_zoom()
    {
        using var test = new TestWorld();
        var handle = test.Scene.Create("Handle").Transform;
        // Disabled, because its initialisation would need a camera frame. The lenses work without it.
        var controller = test.Add<CombatEnvironmentCameraController>(prepare: component => (component.controlHandle, component.Enabled) = (handle, false));
        using (controller.RequestZoomInLens(priority: 1))
        {
            Assert.Equal(controller.zoomInLimit, handle.LocalScale.X, .001f);
            using (controller.RequestZoomOutLens(priority: 2)) Assert.Equal(controller.zoomOutLimit, handle.LocalScale.X, .001f);
            // Starts without zoom and is changed while it is active, so the handle must follow the
            // lens and not just its first value.
            using (var zoomLens = controller.RequestZoomLens(priority: 3, zoomAmountNormalized: 0))
            {
                // Halfway between no zoom (a scale of 1) and the limit.
                zoomLens.ZoomAmountNormalized = .5f;
                Assert.Equal((1 + controller.zoomInLimit) / 2, handle.LocalScale.X, .001f);
            }
        }
        // Stays active, so the next lens has to win by its priority.
        controller.RequestPivotLeftLens(priority: 1);
        Assert.Equal(controller.pivotAmount, handle.LocalEulerAngles.Y, .01f);
        controller.RequestPivotRightLens(priority: 2);
        // Angles are between 0 and 360 degrees.
        Assert.Equal(360 - controller.pivotAmount, handle.LocalEulerAngles.Y, .01f);
    }

    /// <summary>
    /// The camera's ratio is 1000 / 500 = 2. A height of 300 therefore needs a width of 600, which
    /// is larger than 400 and is applied.
    /// </summary>
    [Theory]
    [InlineData(null, 400, 300)]
    [InlineData(AspectRatioAdjustmentType.AdjustWidthToMatchHeight, 600, 300)]
    [InlineData(AspectRatioAdjustmentType.AdjustHeightToMatchWidth, 400, 300)]    // would have to shrink to 200
    public void A_rectangle_is_enlarged_but_never_shrunk_to_match_an_aspect_ratio(
        AspectRatioAdjustmentType? adjustment, float expectedWidth, float expectedHeight) =>
        Assert.Equal(new(expectedWidth, expectedHeight), MatchRectToAspectRatio.Fit(initialSize: new(400, 300), adjustment, cameraSize: new(1000, 500)));
}
