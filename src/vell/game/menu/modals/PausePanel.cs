using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Stops the battle's time and sounds while it is open, and lets the player leave.</summary>
public sealed class PausePanel : MenuModal
{
    internal const string Template = "Prefabs/UI/PausePanel";

    /// <summary>Over that of conversations.</summary>
    const int PausePriority = 2;

    /// <summary>Seconds of real time, so that the tap that opened the panel does not close it too.</summary>
    [Authored] public float minimumTimeBeforeClosable = .25f;

    /// <summary>The two faces of the way out: only the second one leads there.</summary>
    [Authored] internal SceneObject leave = null!, sure = null!;

    [Inject] readonly IPauseGameService pauseGameService = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [InjectOptional] readonly AudioManager? audioManager;

    ILens? timeDilationLens;
    SnapshotLens? quietMusicLens;
    FloatLens? muteGameplaySoundLens, muteGameplayPassiveoundLens;
    float closableFrom;

    public event Action? OnReturnToMenu;

    /// <summary>The battle goes on while the panel still leaves.</summary>
    public event Action? OnClosing;

    bool lockedOpen => World.Time.UnscaledNow < closableFrom;

    public void ClosePauseModal()
    {
        if (lockedOpen) return;
        Resume();
        CloseModal();
    }

    public void AskWhetherToLeave() => Ask(true);

    /// <summary>The panel stays: whoever listens leaves the scene.</summary>
    public void ReturnToMenu()
    {
        OnReturnToMenu?.Invoke();
        Resume();
    }

    protected override void OnBeginOpenModal(PanelActivationContext context)
    {
        Resume();
        Ask(false);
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

    void Ask(bool whetherToLeave)
    {
        leave.SetActive(!whetherToLeave);
        sure.SetActive(whetherToLeave);
    }

    void Resume()
    {
        LensUtilities.FlushLens(ref muteGameplaySoundLens);
        LensUtilities.FlushLens(ref muteGameplayPassiveoundLens);
        LensUtilities.FlushLens(ref quietMusicLens);
        LensUtilities.FlushLens(ref timeDilationLens);
    }
}
