/*
 * Each dispatched action picks an index into the authored clips, by chance or in order, and plays
 * that clip at volume 1.
 */
namespace Vell.Game.Services;

/// <summary>Plays one of several sounds in response to each action.</summary>
public sealed class OnActionPlaySoundEffectFromList : Component, IActionResponder
{
    public enum PlayMode
    {
        Sequence = 0,
        Random = 1,
    }

    [InjectOptional] AudioPlayer? _audioPlayer;

    [Authored] public List<AudioClip> _clips = [];
    [Authored] public PlayMode _playMode = PlayMode.Random;
    [Authored] public CVXAudioClipType audioMixerGroup = CVXAudioClipType.Menu;

    int index = -1;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (_clips.Count == 0) return;
        // Starting from -1, three clips in sequence give 0, 1, 2, 0. The check above keeps the
        // modulo from dividing by zero.
        index = _playMode == PlayMode.Random ? World.Random.Range(0, _clips.Count) : (index + 1) % _clips.Count;
        if (_audioPlayer.IsAlive()) _audioPlayer.PlayClip(_clips[index], audioMixerGroup, volume: 1);
    }
}
