namespace Vell.Game.Services;

/// <summary>Plays a menu sound whenever the button on the same object is clicked while it can be used.</summary>
public sealed class ButtonPlayUIAudioEffect : ButtonSound
{
    [InjectOptional] UISoundManager? uiSoundManager;

    [Authored] public UISoundManager.MenuAudio menuAudio;

    public override void PlaySoundEffect()
    {
        if (Get<Button>() is { IsActiveAndEnabled: true, IsUsable: true } && uiSoundManager.IsAlive()) uiSoundManager.PlayMenuSound(menuAudio);
    }
}
