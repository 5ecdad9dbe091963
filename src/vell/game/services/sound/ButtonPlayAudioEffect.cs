namespace Vell.Game.Services;

/// <summary>Plays a clip whenever the button on the same object is clicked.</summary>
public sealed class ButtonPlayAudioEffect : ButtonSound
{
    [InjectOptional] AudioPlayer? _audioPlayer;

    [Authored] public AudioClip? _clip;

    public override void PlaySoundEffect()
    {
        if (_audioPlayer.IsAlive() && _clip != null) _audioPlayer.PlayClip(_clip, CVXAudioClipType.Menu, volume: 1);
    }
}
