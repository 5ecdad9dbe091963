namespace Vell.Game.Services;

/// <summary>Plays a menu sound whenever the toggle on the same object goes on or off while it can be used.</summary>
public sealed class TogglePlayUIAudioEffect : VantrelInitializableBehaviour
{
    [InjectOptional] UISoundManager? uiSoundManager;

    [Authored] public UISoundManager.MenuAudio menuAudio;

    public void PlaySoundEffect(bool isOn)
    {
        if (Get<Toggle>() is { IsActiveAndEnabled: true, IsUsable: true } && uiSoundManager.IsAlive()) uiSoundManager.PlayMenuSound(menuAudio);
    }

    protected override void Activated()
    {
        base.Activated();
        if (Get<Toggle>() is { } toggle) toggle.OnChanged += PlaySoundEffect;
    }

    protected override void Deactivated()
    {
        if (Get<Toggle>() is { } toggle) toggle.OnChanged -= PlaySoundEffect;
    }
}
