/*
 * Keeps three toggles in step with the managers that hold the actual settings.
 * InitializedThenEnabled copies the managers' state into the toggles, and the Set methods pass a
 * toggle's new value back.
 */
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>The switches for sound, music and low-power mode. They change the player's preferences immediately.</summary>
public sealed class PreferenceSwitches : VantrelInitializableBehaviour
{
    [Authored] public Toggle sound = null!;
    [Authored] public Toggle music = null!;
    [Authored] public Toggle lowPower = null!;

    [Inject] readonly AudioManager audioManager = null!;
    [Inject] readonly FrameRateManager frameRateManager = null!;

    public void SetSound(bool isOn)
    {
        // ToggleSound takes no target value, so the comparison keeps a repeated call with the same
        // value from reaching it.
        if (audioManager.SoundOn != isOn) audioManager.ToggleSound();
    }

    public void SetMusic(bool isOn)
    {
        if (audioManager.MusicOn != isOn) audioManager.ToggleMusic();
    }

    public void SetLowPower(bool isOn) => frameRateManager.SetLowPower(isOn);

    protected override void InitializedThenEnabled()
    {
        audioManager.Initialize();
        sound.SetQuietly(audioManager.SoundOn);
        music.SetQuietly(audioManager.MusicOn);
        lowPower.SetQuietly(frameRateManager.LowPowerOn);
    }
}
