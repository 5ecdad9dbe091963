using System.Collections;
using Vell.App;
using Vell.Game.Menu;

namespace Vell.Tests.App;

public sealed class LoadingPanelTests : IDisposable
{
    sealed class Holder : Component;

    readonly TestWorld test = new();
    readonly LoadingPanel panel;

    public LoadingPanelTests()
    {
        test.Scene.Container.Bind<Foreground>().ToNewComponentOnNewObject().Single();
        panel = test.Scene.Container.Instantiator.Copy<LoadingPanel>("Prefabs/UI/LoadingPanel");
    }

    public void Dispose() => test.Dispose();

    bool IsRequested => panel.PanelAnimator.GetBool("Active");
    bool InformationIsRequested => panel.LoadingAnimator.GetBool("FadeIn");
    float Fill => panel.LoadingAnimator.NormalizedTime();

    [Fact]
    public void The_screen_fades_in_for_the_first_holder_and_leaves_two_frames_after_the_last()
    {
        var first = panel.CreateLens();
        Assert.False(panel.IsDisplayingLoadScreen);
        test.Seconds(1);
        Assert.True(panel.IsDisplayingLoadScreen);

        first.Finish();
        test.Step();
        var second = panel.CreateLens();
        test.Step(5);
        Assert.True(IsRequested);

        second.Finish();
        test.Step();
        Assert.True(IsRequested);
        test.Step();
        Assert.False(IsRequested);
        test.Seconds(1);
        Assert.True(panel.IsOffscreen);
    }

    [Fact]
    public void Start_up_has_it_at_once()
    {
        panel.CreateLens(forceFadeIn: true);
        Assert.True(panel.IsDisplayingLoadScreen);
        test.Step(3);
        Assert.True(panel.IsDisplayingLoadScreen);
    }

    [Fact]
    public void A_holder_whose_scene_is_unloaded_lets_go()
    {
        var scene = test.World.Scenes.CreateEmpty("Going");
        scene.Create("Holder").Add<Holder>().StartRoutine(Hold());
        test.Step(3);
        Assert.True(IsRequested);

        test.World.Scenes.Unload(scene);
        test.Step(3);
        Assert.False(IsRequested);

        IEnumerator Hold()
        {
            using var lens = panel.CreateLens(forceFadeIn: true);
            while (true) yield return null;
        }
    }

    [Fact]
    public void Message_and_bar_follow_the_current_source_only()
    {
        var old = new LoadingInformation { MaxLoadPercentageDisplay = 1 };
        var current = new LoadingInformation { MinLoadPercentageDisplay = .2f, MaxLoadPercentageDisplay = 3 };
        current.LoadingMessage.UpdateValue("now");
        panel.SetLoadingInformation(old);
        panel.SetLoadingInformation(current);
        old.LoadingMessage.UpdateValue("before");
        old.LoadingPercentage.UpdateValue(1);
        Assert.Equal(("now", .2f), (panel.LoadingMessage.Text, Fill));

        current.LoadingPercentage.UpdateValue(.5f);
        test.Step(3);
        Assert.Equal(.6f, Fill, 4);
        panel.RemoveLoadingInformation();
        Assert.Equal(("", .6f), (panel.LoadingMessage.Text, Fill));
    }

    [Fact]
    public void The_information_stays_until_its_last_holder_lets_go()
    {
        var first = panel.ShowLoadingInformation();
        var second = panel.ShowLoadingInformation();
        first.Finish();
        Assert.True(InformationIsRequested);
        second.Finish();
        Assert.False(InformationIsRequested);
    }
}
