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

    /// <summary>How many lenses mute the sounds of the battle. The open panel has two: one for effects, one for passive sounds.</summary>
    int MuteLensCount
    {
        get
        {
            var audioPlayer = scene.Services.Resolve<AudioPlayer>();
            return audioPlayer.GameplayVolLensManager.Lenses.Count + audioPlayer.GameplayPassiveVolLensManager.Lenses.Count;
        }
    }

    string? SnapshotName => scene.Test.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation).Snapshot?.Name;

    /// <summary>Whether the panel's buttons react to touches, and whether the panel blocks touches on the screen behind it.</summary>
    (bool IsInteractable, bool BlocksTouches) TouchState => (panel.canvasGroup.Interactable, panel.canvasGroup.BlocksRaycasts);

    [Fact]
    public void The_pause_panel_stops_time_and_sounds_from_its_first_frame_until_it_closes()
    {
        Assert.Equal((false, false), TouchState);
        panel.OpenModal();
        scene.Test.Step(2);
        Assert.Equal(0, TimeScale);
        Assert.Equal((2, "Paused"), (MuteLensCount, SnapshotName));
        Assert.Equal((false, true), TouchState);
        Assert.False(panel.ModalFullyClosed.Current);

        scene.Test.RunSeconds(.5);
        Assert.True(panel.ModalFullyOpen);
        Assert.Equal((true, true), TouchState);
        // Ignored: the panel can't be closed in the first quarter of a second after it has opened.
        panel.ClosePauseModal();
        Assert.Equal(2, MuteLensCount);

        scene.Test.RunSeconds(.25);
        panel.ClosePauseModal();
        Assert.Equal((0, "Normal"), (MuteLensCount, SnapshotName));
        Assert.Equal((false, true), TouchState);
        scene.Test.RunSeconds(.5);
        Assert.Equal(1, TimeScale);
        Assert.Equal((false, false), TouchState);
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
        Assert.Equal(1, TimeScale);
        Assert.Equal(0, MuteLensCount);
        Assert.Empty(hideLenses.Lenses);
    }

    [Fact]
    public void A_pause_panel_closed_while_opening_is_not_interactable_too_early_the_next_time()
    {
        panel.OpenModal();
        scene.Test.Step(3);
        // Unlike ClosePauseModal, this only closes the window and doesn't resume the battle.
        panel.CloseModal();
        scene.Test.RunSeconds(1);
        panel.OpenModal();
        scene.Test.Step(2);
        Assert.Equal((false, true), TouchState);
        scene.Test.RunSeconds(1);
        Assert.Equal((true, true), TouchState);
    }
}
