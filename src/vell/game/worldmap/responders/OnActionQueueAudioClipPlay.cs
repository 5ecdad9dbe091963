/*
 * Plays a sound as a step that is done as soon as the sound has started.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>The queue doesn't wait for the sound's end.</summary>
public sealed class OnActionQueueAudioClipPlay : QueueableStep
{
    [Authored] internal AudioClip? audioClip;
    [Authored] internal CVXAudioClipType audioMixerGroup = CVXAudioClipType.Menu;
    [Inject] readonly AudioPlayer audioManager = null!;

    protected override string Label => "audio_clip_play";

    protected override IPromise Run()
    {
        audioManager.PlayClip(audioClip, audioMixerGroup, volume: 1);
        // A step that should only follow after the sound needs a delay step before it.
        return Done;
    }
}
