using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class ZippanPanelTests
{
    [Fact]
    public void The_lines_come_and_go_with_their_lenses()
    {
        using var scene = new TestServiceScene();
        var lines = new ZippanPanel.Factory(scene.Services.Instantiator, Camera.Main!).Create(30);
        var first = lines.FadeInLens();
        var second = lines.FadeInLens();
        var shown = lines.ZippanAnimatedIn();
        scene.Test.Seconds(.25);
        Assert.True(shown.IsPending());
        scene.Test.Seconds(.3);
        Assert.True(shown.IsResolved() && lines.CompletelFadedIn && lines.ZippanAnimatedIn().IsResolved());

        first.Finish();
        var hidden = lines.ZippanAnimatedOut();
        scene.Test.Seconds(.6);
        Assert.True(hidden.IsPending());
        second.Finish();
        scene.Test.Seconds(.6);
        Assert.True(hidden.IsResolved() && lines.CompletelFadedOut);
    }
}
