using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Plays a timeline to its end, once. Not used by the game.</summary>
public sealed class PlayableSegment(TimelineDirector playableDirector, QueueSegmentInfo info) : BaseSegment(info)
{
    readonly Deferred segmentFinished = new();
    bool started;

    public override string SegmentName => "PlayableSegment";
    public override IPromise SegmentFinished => segmentFinished;

    public override void StartSegment()
    {
        if (started) return;
        started = true;
        playableDirector.OnStopped += Finish;
        playableDirector.Play();
        // A timeline that can't play never stops, so the segment ends at once.
        if (!playableDirector.IsRunning) Finish(playableDirector);
    }

    public override void StopSegment() => playableDirector.Stop();

    /// <summary>Only stops the timeline: it is played once, so the segment can't be prepared for another start.</summary>
    public override void RegenerateSegment() => playableDirector.Stop();

    void Finish(TimelineDirector director)
    {
        director.OnStopped -= Finish;
        if (segmentFinished.IsPending()) segmentFinished.Resolve();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        /// <summary>Plays a copy of the template, which is destroyed when the segment is finished.</summary>
        public PlayableSegment CreatePlayableSegment(SceneObject template, QueueSegmentInfo info)
        {
            var director = instantiator.Copy<TimelineDirector>(template);
            var segment = new PlayableSegment(director, info);
            segment.SegmentFinished.Always(director.Object.Destroy);
            return segment;
        }
    }
}
