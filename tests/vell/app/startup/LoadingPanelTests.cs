/*
 * Checks when the loading panel comes and goes and what its message and bar show. Each test gets a
 * new TestWorld with a copy of the prefab, made by the constructor. Lenses hold the screen open:
 * the panel may leave only when none is left. The tests read animator parameters to see what is
 * requested, and the panel's own properties to see how far the fade has come.
 */
using System.Collections;
using Vell.App;
using Vell.Game.Menu;

namespace Vell.Tests.App;

public sealed class LoadingPanelTests : IDisposable
{
    /// <summary>A component that does nothing but run a coroutine.</summary>
    sealed class CoroutineRunner : Component;

    readonly TestWorld test = new();
    readonly LoadingPanel panel;

    public LoadingPanelTests()
    {
        // Bound before the panel is copied, so the container can supply it when the instantiator
        // creates the panel.
        test.Scene.Container.Bind<Foreground>().ToNewComponentOnNewObject().Single();
        panel = test.Scene.Container.Instantiator.Copy<LoadingPanel>("Prefabs/UI/LoadingPanel");
    }

    public void Dispose() => test.Dispose();

    bool IsRequested => panel.PanelAnimator.GetBool("Active");
    bool InformationIsRequested => panel.LoadingAnimator.GetBool("FadeIn");
    /// <summary>
    /// The bar is drawn by an animation, so its fill is the normalized time of that animation.
    /// </summary>
    float BarFill => panel.LoadingAnimator.NormalizedTime();

    [Fact]
    public void The_loading_screen_fades_in_for_its_first_lens_and_leaves_two_frames_after_its_last()
    {
        var firstLens = panel.CreateLens();
        Assert.False(panel.IsDisplayingLoadScreen);
        test.RunSeconds(1);
        Assert.True(panel.IsDisplayingLoadScreen);

        firstLens.Finish();
        // A single frame without a lens is too short for the screen to leave, so the second lens
        // takes over without a gap.
        test.Step();
        var secondLens = panel.CreateLens();
        test.Step(5);
        Assert.True(IsRequested);

        secondLens.Finish();
        test.Step();
        Assert.True(IsRequested);
        test.Step();
        Assert.False(IsRequested);
        test.RunSeconds(1);
        Assert.True(panel.IsOffscreen);
    }

    [Fact]
    public void A_forced_fade_in_shows_the_loading_screen_at_once()
    {
        panel.CreateLens(forceFadeIn: true);
        // No frame has run yet, so the fade was skipped. The check after three steps shows that
        // the animator does not undo this.
        Assert.True(panel.IsDisplayingLoadScreen);
        test.Step(3);
        Assert.True(panel.IsDisplayingLoadScreen);
    }

    [Fact]
    public void The_loading_screen_leaves_when_the_scene_that_held_it_is_unloaded()
    {
        var scene = test.World.Scenes.CreateEmpty("Going");
        scene.Create("Holder").Add<CoroutineRunner>().StartRoutine(KeepLoadingScreen());
        test.Step(3);
        Assert.True(IsRequested);

        test.World.Scenes.Unload(scene);
        test.Step(3);
        Assert.False(IsRequested);

        IEnumerator KeepLoadingScreen()
        {
            // The loop never ends by itself. The lens is released only when the coroutine is
            // disposed, which unloading the holder's scene must bring about.
            using var lens = panel.CreateLens(forceFadeIn: true);
            while (true) yield return null;
        }
    }

    [Fact]
    public void The_loading_message_and_bar_follow_only_the_latest_source()
    {
        var oldInformation = new LoadingInformation { MaxLoadPercentageDisplay = 1 };
        // The bar goes from 20 % to the end: a maximum above 1 has no effect.
        var currentInformation = new LoadingInformation { MinLoadPercentageDisplay = .2f, MaxLoadPercentageDisplay = 3 };
        currentInformation.LoadingMessage.UpdateValue("now");
        panel.SetLoadingInformation(oldInformation);
        panel.SetLoadingInformation(currentInformation);
        oldInformation.LoadingMessage.UpdateValue("before");
        // Would fill the bar completely if the panel still listened to the old source.
        oldInformation.LoadingPercentage.UpdateValue(1);
        Assert.Equal(("now", .2f), (panel.LoadingMessage.Text, BarFill));

        currentInformation.LoadingPercentage.UpdateValue(.5f);
        test.Step(3);
        // Half of the way from .2 to 1 is .2 + .5 * .8 = .6. With the maximum of 3 left as it is,
        // it would be 1.6.
        Assert.Equal(.6f, BarFill, 4);
        panel.RemoveLoadingInformation();
        // Removing the source clears the message but leaves the bar where it was.
        Assert.Equal(("", .6f), (panel.LoadingMessage.Text, BarFill));
    }

    [Fact]
    public void The_loading_information_stays_until_its_last_lens_ends()
    {
        var firstLens = panel.ShowLoadingInformation();
        var secondLens = panel.ShowLoadingInformation();
        firstLens.Finish();
        Assert.True(InformationIsRequested);
        secondLens.Finish();
        Assert.False(InformationIsRequested);
    }
}
