using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>What all views do with their timelines.</summary>
static class ShotPlayback
{
    /// <summary>The tracks of this name film a shot, those of the other one a shot that is told from the other side.</summary>
    public const string LeftCamera = "LeftTorkCamera", RightCamera = "RightTorkCamera";

    /// <summary>The promise resolves at the end; it is rejected with "Stopped" before, or when there is nothing to play.</summary>
    public static IPromise Play(this TimelineSequencer sequencer, ShotCamera brain, IBoutViewInfo bout)
    {
        bool isReversed = bout.Extras.TryResolve<ReverseShotInfo>(out var reverse, optional: true) && reverse.ShouldReverseShot;
        foreach (var track in sequencer.Director?.Asset?.OutputTracks ?? [])
            if (track is ShotCameraTrack) sequencer.Director!.Bind(track, track.Name == (isReversed ? LeftCamera : RightCamera) ? null : brain);
        brain.Film(bout);
        sequencer.PlayFromStart();
        return sequencer.RequestPromiseOnComplete();
    }

    public static IPromise<DiscreteWeightedHit> PromiseHit(this TimelineSequencer sequencer, int index)
    {
        int count = sequencer.LogicSequenceSegments.Count;
        return sequencer.RequestPromiseOnBegin(index).ThenResolveWith(_ => new DiscreteWeightedHit(index, count, 1f / count));
    }

    public static void Cancel(this Deferred promise)
    {
        if (promise.IsPending()) promise.Reject(new OperationCanceledException("Canceled"));
    }
}
