/*
 * Starts its clip at volume 1 when the segment runs, as gameplay audio; Run doesn't wait for the
 * clip.
 */
using Vell.Game.Services;

namespace Vell.Arena;

public sealed class PlayAudioSegment(AudioClip audioClip, AudioPlayer audioPlayer, QueueSegmentInfo info) : InstantSegment(info)
{
    public override string SegmentName => $"Audio Segment: {audioClip.Name}";

    protected override void Run() => audioPlayer.PlayClip(audioClip, CVXAudioClipType.Gameplay, volume: 1);
}
