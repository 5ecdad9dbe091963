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
        var controller = test.Add<CombatEnvironmentCameraController>(prepare: component => (component.controlHandle, component.Enabled) = (handle, false));
        using (controller.RequestZoomInLens(1))
        {
            Assert.Equal(.35f, handle.LocalScale.X, .001f);
            using (controller.RequestZoomOutLens(2)) Assert.Equal(1.8f, handle.LocalScale.X, .001f);
            using (var zoomLens = controller.RequestZoomLens(3, 0))
            {
                zoomLens.ZoomAmountNormalized = .5f;
                Assert.Equal(.675f, handle.LocalScale.X, .001f);
            }
        }
        controller.RequestPivotLeftLens(1);
        Assert.Equal(5, handle.LocalEulerAngles.Y, .01f);
        controller.RequestPivotRightLens(2);
        Assert.Equal(-5, handle.LocalEulerAngles.Y > 180 ? handle.LocalEulerAngles.Y - 360 : handle.LocalEulerAngles.Y, .01f);
    }

    [Theory]
    [InlineData(null, 400, 300)]
    [InlineData(AspectRatioAdjustmentType.AdjustWidthToMatchHeight, 600, 300)]
    [InlineData(AspectRatioAdjustmentType.AdjustHeightToMatchWidth, 400, 300)]
    public void A_rectangle_is_enlarged_but_never_shrunk_to_match_an_aspect_ratio(AspectRatioAdjustmentType? adjustment, float width, float height) =>
        Assert.Equal(new(width, height), MatchRectToAspectRatio.Fit(new(400, 300), adjustment, new(1000, 500)));
}
