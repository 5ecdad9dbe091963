using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Stops the battle's time and sounds while it is open, and lets the player leave.</summary>
public sealed class PausePanel : MenuModal
{
    internal const string Template = "Prefabs/UI/PausePanel";

    /// <summary>Higher than the priority of dialogues.</summary>
    const int PausePriority = 2;

    /// <summary>In seconds of real time, from the end of the opening animation. Keeps a hasty second tap from closing the panel at once.</summary>
    [Authored] public float minimumTimeBeforeClosable = .25f;

    /// <summary>The two states of the button to leave. The first only asks for confirmation; the second really leaves.</summary>
    [Authored] internal SceneObject leaveButton = null!, confirmLeaveButton = null!;

    [Inject] readonly IPauseGameService pauseGameService = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [InjectOptional] readonly AudioManager? audioManager;

    ILens? timeDilationLens;
    SnapshotLens? quietMusicLens;
    FloatLens? muteGameplaySoundLens, muteGameplayPassiveoundLens;
    float closableFrom;

    public event Action? OnReturnToMenu;

    /// <summary>Raised when the panel begins to close. The battle is already running again.</summary>
    public event Action? OnClosing;

    bool lockedOpen => World.Time.UnscaledNow < closableFrom;

    public void ClosePauseModal()
    {
        if (lockedOpen) return;
        Resume();
        CloseModal();
    }

    public void AskWhetherToLeave() => ShowConfirmation(true);

    /// <summary>Doesn't close the panel: the handler of <see cref="OnReturnToMenu"/> leaves the scene.</summary>
    public void ReturnToMenu()
    {
        OnReturnToMenu?.Invoke();
        Resume();
    }

    protected override void OnBeginOpenModal(PanelActivationContext context)
    {
        // Finishes the lenses of the previous opening, in case they still exist.
        Resume();
        ShowConfirmation(false);
        muteGameplaySoundLens = audioPlayer.RequestGameplayVolLens();
        muteGameplayPassiveoundLens = audioPlayer.RequestGameplayPassiveVolLens();
        muteGameplaySoundLens.Value = muteGameplayPassiveoundLens.Value = AudioMixerGroup.Silence;
        quietMusicLens = audioManager?.CreateSnapshotLens(PausePriority, World.Resources.Load<AudioMixerSnapshot>(AudioPlayer.audioMixerLocation + "/Paused"));
        timeDilationLens = pauseGameService.PauseGame();
        base.OnBeginOpenModal(context);
    }

    protected override void OnFinishOpenModal(PanelActivationContext context)
    {
        base.OnFinishOpenModal(context);
        closableFrom = World.Time.UnscaledNow + minimumTimeBeforeClosable;
    }

    protected override void OnBeginCloseModal(PanelDeactivationContext context)
    {
        base.OnBeginCloseModal(context);
        OnClosing?.Invoke();
    }

    protected override void Dismiss() => ClosePauseModal();

    protected override void BeforeDestroy()
    {
        base.BeforeDestroy();
        Resume();
    }

    void ShowConfirmation(bool isConfirming)
    {
        leaveButton.SetActive(!isConfirming);
        confirmLeaveButton.SetActive(isConfirming);
    }

    void Resume()
    {
        LensUtilities.FlushLens(ref muteGameplaySoundLens);
        LensUtilities.FlushLens(ref muteGameplayPassiveoundLens);
        LensUtilities.FlushLens(ref quietMusicLens);
        LensUtilities.FlushLens(ref timeDilationLens);
    }
}
