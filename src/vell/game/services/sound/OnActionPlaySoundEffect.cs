/*
 * Plays the authored clip at volume 1 for each dispatched action, without reading the action's
 * extras; lacking a live player or a clip, it stays silent.
 */
namespace Vell.Game.Services;

/// <summary>Plays a sound in response to an action.</summary>
public sealed class OnActionPlaySoundEffect : Component, IActionResponder
{
    [InjectOptional] AudioPlayer? _audioPlayer;

    [Authored] public AudioClip? _clip;
    [Authored] public CVXAudioClipType audioMixerGroup = CVXAudioClipType.Menu;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (_audioPlayer.IsAlive() && _clip != null) _audioPlayer.PlayClip(_clip, audioMixerGroup, volume: 1);
    }
}
