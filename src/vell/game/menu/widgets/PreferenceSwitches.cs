using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>The switches for sound, music and power. They change the player's preferences at once.</summary>
public sealed class PreferenceSwitches : VantrelInitializableBehaviour
{
    [Authored] public Toggle sound = null!;
    [Authored] public Toggle music = null!;
    [Authored] public Toggle lowPower = null!;

    [Inject] readonly AudioManager audioManager = null!;
    [Inject] readonly FrameRateManager frameRateManager = null!;

    public void SetSound(bool on)
    {
        if (audioManager.SoundOn != on) audioManager.ToggleSound();
    }

    public void SetMusic(bool on)
    {
        if (audioManager.MusicOn != on) audioManager.ToggleMusic();
    }

    public void SetLowPower(bool on) => frameRateManager.SetLowPower(on);

    protected override void InitializedThenEnabled()
    {
        audioManager.Initialize();
        sound.SetQuietly(audioManager.SoundOn);
        music.SetQuietly(audioManager.MusicOn);
        lowPower.SetQuietly(frameRateManager.LowPowerOn);
    }
}
