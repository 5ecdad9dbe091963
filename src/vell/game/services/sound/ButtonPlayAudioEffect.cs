namespace Vell.Game.Services;

/// <summary>Plays a clip whenever the button on the same object is clicked.</summary>
public sealed class ButtonPlayAudioEffect : VantrelInitializableBehaviour
{
    [InjectOptional] AudioPlayer? _audioPlayer;

    [Authored] public AudioClip? _clip;

    public void PlaySoundEffect()
    {
        if (_audioPlayer.IsAlive() && _clip != null) _audioPlayer.PlayClip(_clip, CVXAudioClipType.Menu, 1);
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
