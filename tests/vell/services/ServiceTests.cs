/*
 * Tests three independent services: the limit on the screen's aspect ratio, the switch for
 * multi-touch, and the pause of a battle. The last two hand out lenses, which are requests that
 * stay in force until they are finished, and the tests finish them in different orders to see
 * which one decides.
 */
using Kestra.Vantrel.Util;
using Vell.Game.Services;
using static Vell.Game.Services.ContrainResolutionByAspectRatioConfig;

namespace Vell.Tests.Services;

public class ServiceTests
{
    /// <param name="width">The width of the screen, whose usable area starts at (10, 20).</param>
    /// <param name="ratioX">The width in the allowed aspect ratio, such as 16 in 16:9.</param>
    /// <param name="mode">The side of the screen that may be cut.</param>
    /// <param name="expected">The position and size of the used area, which is centred. Null if nothing is cut.</param>
    [Theory]
    [InlineData(1080, 2340, 1125, 2202, MaxAspectRatioConstrainMode.Height, "10 133.04 1080 2113.92")]
    [InlineData(1080, 1920, 1125, 2202, MaxAspectRatioConstrainMode.Height, null)]
    [InlineData(2400, 1080, 16, 9, MaxAspectRatioConstrainMode.Width, "250 20 1920 1080")]
    public void The_used_area_of_a_long_screen_is_limited_to_the_largest_allowed_aspect_ratio(
        float width, float height, float ratioX, float ratioY, MaxAspectRatioConstrainMode mode, string? expected)
    {
        using var test = new TestWorld();
        var config = new ContrainResolutionByAspectRatioConfig(ratioX, ratioY, mode, () => new(10, 20, width, height));
        // In the first case the height may be 1080 * 2202 / 1125 = 2113.92. The other 226.08 are
        // split evenly, so the area starts at 20 + 113.04 = 133.04. In the second case 1920 is
        // below that limit, so nothing is cut.
        var area = config.ConstrainedResolution;
        Assert.Equal(expected, config.IsConstrained ? FormattableString.Invariant($"{area.X:0.##} {area.Y:0.##} {area.Width:0.##} {area.Height:0.##}") : null);
    }

    [Fact]
    public void Multi_touch_follows_the_earliest_lens_of_the_highest_priority()
    {
        using var test = new TestWorld();
        var service = test.Add<MultiTouchService>();
        var offLens = service.RequestLens(priority: 1, multitouchActive: false);
        var onLens = service.RequestLens(priority: 1, multitouchActive: true);
        Assert.False(test.World.AllowsMultiTouch);
        // The higher priority wins only until the end of this statement, where the lens is
        // disposed. Then the earlier of the two others decides again.
        using (service.RequestLens(priority: 2, multitouchActive: true)) Assert.True(test.World.AllowsMultiTouch);
        Assert.False(test.World.AllowsMultiTouch);
        offLens.Finish();
        onLens.Finish();
        // Without any lens, multi-touch is allowed.
        Assert.True(test.World.AllowsMultiTouch);
    }

    [Fact]
    public void A_battle_counts_as_paused_while_a_lens_stops_or_slows_it()
    {
        using var test = new TestWorld();
        test.Scene.Container.Bind<TimeDilationManager>().ToNewComponentOnNewObject().Single();
        var service = test.Scene.Container.Instantiator.Create<CombatPauseGameService>();
        var pause = service.PauseGame();
        var slowLens = service.RequestTimeDilationLens();
        // The slowing lens is still open, so the battle must go on counting as paused.
        pause.Finish();
        Assert.True(service.CombatPaused);
        slowLens.Finish();
        Assert.False(service.CombatPaused);

        var openPause = service.PauseGame();
        // Destroying the service must finish the pauses that are still open, so that their holders
        // don't wait forever.
        service.Object.Destroy();
        test.Step();
        Assert.True(openPause.IsFinished);
    }
}
