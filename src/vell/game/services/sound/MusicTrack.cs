/*
 * Start runs a routine that loads the intro and then the loop, one after the other, and passes
 * both to AudioPlayer. Loaded clips replace the authored ones. Without music data the routine
 * doesn't run, so nothing is played.
 */
using System.Collections;

namespace Vell.Game.Services;

/// <summary>Plays a scene's music from the moment the scene starts.</summary>
public sealed class MusicTrack : Component
{
    [InjectOptional] AudioPlayer? _audioPlayer;
    [Inject] IAssetRetrievalService _assetRetrievalService = null!;

    [Authored] public MusicTrackScriptable? music;
    [Authored] public bool _loop = true;

    /// <summary>Whether to play the music once it is loaded.</summary>
    [Authored] public bool _autoStart = true;

    /// <summary>Played if the music doesn't specify clips.</summary>
    [Authored] public AudioClip? _startClip;
    [Authored] public AudioClip? _loopClip;

    protected override void Start()
    {
        Snitch.Log($"AudioTrack: Start: audio clip: {_loopClip}", this);
        if (music != null) StartRoutine(PlayTrack(music));
    }

    IEnumerator PlayTrack(MusicTrackScriptable track)
    {
        // A reference without a path gives no request, so the authored clip stays in place.
        if (Request(track.IntroClip) is { } intro)
        {
            yield return intro;
            _startClip = intro.Asset as AudioClip;
        }
        if (Request(track.LoopClip) is { } loop)
        {
            yield return loop;
            _loopClip = loop.Asset as AudioClip;
        }
        // The intro may be null, in which case the loop starts without delay, but a loop clip is
        // required. Without automatic start, the clips are still loaded into the fields.
        if (_autoStart && _audioPlayer.IsAlive() && _loopClip != null) _audioPlayer.PlayMusic(_startClip, _loopClip, _loop);
    }

    AssetAsyncLoadRequest? Request(WeakAssetReference clip) =>
        clip.HasAssetPath ? _assetRetrievalService.LoadAssetFromWeakReferenceAsync<AudioClip>(clip) : null;
}
