using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Tests.Menu;

public sealed class PausePanelTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly PausePanel panel;

    public PausePanelTests() => panel = scene.Copy<PausePanel>(PausePanel.Template);

    public void Dispose() => scene.Dispose();

    float TimeScale => scene.Test.World.Time.Scale;
    int Mutes => scene.Services.Resolve<AudioPlayer>() is var player ? player.GameplayVolLensManager.Lenses.Count + player.GameplayPassiveVolLensManager.Lenses.Count : 0;
    string? SnapshotName => scene.Test.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation).Snapshot?.Name;
    (bool, bool) Touchable => (panel.canvasGroup.Interactable, panel.canvasGroup.BlocksRaycasts);

    [Fact]
    public void Time_and_sounds_stop_from_the_first_moment_until_closing_begins()
    {
        Assert.Equal((false, false), Touchable);
        panel.OpenModal();
        scene.Test.Step(2);
        Assert.Equal((0f, 2, "Paused", (false, true)), (TimeScale, Mutes, SnapshotName, Touchable));
        Assert.False(panel.ModalFullyClosed.Current);

        scene.Test.Seconds(.5);
        Assert.True(panel.ModalFullyOpen);
        Assert.Equal((true, true), Touchable);
        panel.ClosePauseModal();
        Assert.Equal(2, Mutes);

        scene.Test.Seconds(.25);
        panel.ClosePauseModal();
        Assert.Equal((0, "Normal", (false, true)), (Mutes, SnapshotName, Touchable));
        scene.Test.Seconds(.5);
        Assert.Equal((1f, (false, false)), (TimeScale, Touchable));
        Assert.True(panel.ModalFullyClosed.Current);
    }

    [Fact]
    public void Leaving_the_scene_with_an_open_panel_leaves_nothing_behind()
    {
        var hidden = scene.Services.Resolve<BackButtonController>().HideLenses;
        scene.Test.Step();
        panel.OpenModal();
        Assert.Single(hidden.Lenses);
        panel.Object.Destroy();
        scene.Test.Step(2);
        Assert.Equal((1f, 0, 0), (TimeScale, Mutes, hidden.Lenses.Count));
    }

    [Fact]
    public void A_panel_that_is_closed_while_it_opens_never_counts_as_opened()
    {
        panel.OpenModal();
        scene.Test.Step(3);
        panel.CloseModal();
        scene.Test.Seconds(1);
        panel.OpenModal();
        scene.Test.Step(2);
        Assert.Equal((false, true), Touchable);
        scene.Test.Seconds(1);
        Assert.Equal((true, true), Touchable);
    }
}
