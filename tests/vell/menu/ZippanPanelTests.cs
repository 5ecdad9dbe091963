using Vell.Game.Menu;

namespace Vell.Tests.Menu;

/// <summary>Tests the speed lines that <see cref="ZippanPanel"/> draws over the whole screen.</summary>
public class ZippanPanelTests
{
    [Fact]
    public void The_speed_lines_fade_in_with_their_first_lens_and_out_after_their_last_one()
    {
        using var scene = new TestServiceScene();
        var lines = new ZippanPanel.Factory(scene.Services.Instantiator, Camera.Main!).Create(angle: 30);
        var firstLens = lines.FadeInLens();
        var secondLens = lines.FadeInLens();
        var fadeIn = lines.ZippanAnimatedIn();
        // The lines fade in or out within half a second.
        scene.Test.RunSeconds(.25);
        Assert.True(fadeIn.IsPending());
        scene.Test.RunSeconds(.3);
        Assert.True(fadeIn.IsResolved() && lines.CompletelFadedIn && lines.ZippanAnimatedIn().IsResolved());

        firstLens.Finish();
        var fadeOut = lines.ZippanAnimatedOut();
        scene.Test.RunSeconds(.6);
        Assert.True(fadeOut.IsPending());
        secondLens.Finish();
        scene.Test.RunSeconds(.6);
        Assert.True(fadeOut.IsResolved() && lines.CompletelFadedOut);
    }
}
