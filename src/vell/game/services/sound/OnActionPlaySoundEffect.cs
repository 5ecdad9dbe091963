namespace Vell.Game.Services;

/// <summary>Answers an action with a sound.</summary>
public sealed class OnActionPlaySoundEffect : Component, IActionResponder
{
    [InjectOptional] AudioPlayer? _audioPlayer;

    [Authored] public AudioClip? _clip;
    [Authored] public CVXAudioClipType audioMixerGroup = CVXAudioClipType.Menu;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (_audioPlayer.IsAlive() && _clip != null) _audioPlayer.PlayClip(_clip, audioMixerGroup, 1);
    }
}
