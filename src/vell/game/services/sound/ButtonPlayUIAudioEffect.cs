namespace Vell.Game.Services;

/// <summary>Plays a menu sound whenever the button on the same object is clicked while it can be used.</summary>
public sealed class ButtonPlayUIAudioEffect : VantrelInitializableBehaviour
{
    [InjectOptional] UISoundManager? uiSoundManager;

    [Authored] public UISoundManager.MenuAudio menuAudio;

    public void PlaySoundEffect()
    {
        if (Get<Button>() is { IsActiveAndEnabled: true, IsInteractable: true } && uiSoundManager.IsAlive()) uiSoundManager.PlayMenuSound(menuAudio);
    }

    protected override void Activated()
    {
        base.Activated();
        if (Get<Button>() is { } button) button.OnClick += PlaySoundEffect;
    }

    protected override void Deactivated()
    {
        if (Get<Button>() is { } button) button.OnClick -= PlaySoundEffect;
    }
}
