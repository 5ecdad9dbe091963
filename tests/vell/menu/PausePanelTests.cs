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
    public void The_pause_panel_stops_time_and_sounds_from_its_first_frame_until_it_closes()
    {
        Assert.Equal((false, false), Touchable);
        panel.OpenModal();
        scene.Test.Step(2);
        Assert.Equal((0f, 2, "Paused", (false, true)), (TimeScale, Mutes, SnapshotName, Touchable));
        Assert.False(panel.ModalFullyClosed.Current);

        scene.Test.RunSeconds(.5);
        Assert.True(panel.ModalFullyOpen);
        Assert.Equal((true, true), Touchable);
        panel.ClosePauseModal();
        Assert.Equal(2, Mutes);

        scene.Test.RunSeconds(.25);
        panel.ClosePauseModal();
        Assert.Equal((0, "Normal", (false, true)), (Mutes, SnapshotName, Touchable));
        scene.Test.RunSeconds(.5);
        Assert.Equal((1f, (false, false)), (TimeScale, Touchable));
        Assert.True(panel.ModalFullyClosed.Current);
    }

    [Fact]
    public void Destroying_an_open_pause_panel_restores_time_sounds_and_back_buttons()
    {
        var hideLenses = scene.Services.Resolve<BackButtonController>().HideLenses;
        scene.Test.Step();
        panel.OpenModal();
        Assert.Single(hideLenses.Lenses);
        panel.Object.Destroy();
        scene.Test.Step(2);
        Assert.Equal((1f, 0, 0), (TimeScale, Mutes, hideLenses.Lenses.Count));
    }

    [Fact]
    public void A_pause_panel_closed_while_opening_is_not_interactable_too_early_the_next_time()
    {
        panel.OpenModal();
        scene.Test.Step(3);
        panel.CloseModal();
        scene.Test.RunSeconds(1);
        panel.OpenModal();
        scene.Test.Step(2);
        Assert.Equal((false, true), Touchable);
        scene.Test.RunSeconds(1);
        Assert.Equal((true, true), Touchable);
    }
}
