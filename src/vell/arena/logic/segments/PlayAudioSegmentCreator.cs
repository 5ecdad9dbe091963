/*
 * Picks the clip when the segment is requested, not when it runs, so a given segment keeps its
 * clip if it is run again.
 */
using Vell.Game.Services;

namespace Vell.Arena;

/// <summary>Plays a random one of its clips.</summary>
public sealed class PlayAudioSegmentCreator : Component, IQueueSegmentCreator
{
    // Null in headless fights, which are silent.
    [InjectOptional] readonly AudioPlayer? audioPlayer;

    [Authored] public List<AudioClip> audioClipList = [];
    [Authored] public bool Interruptable = true;
    [Authored] public bool Disposable;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras)
    {
        var info = new QueueSegmentInfo(Interruptable, CheckPoint: false, Disposable, Priority: 0);
        // Without a player or clips, the queue still gets a segment with the same settings, and no
        // clip is picked from an empty list.
        if (audioPlayer == null || audioClipList.Count == 0) return new EmptySegment(info);
        return new PlayAudioSegment(audioClipList[World.Random.Range(0, audioClipList.Count)], audioPlayer, info);
    }
}
