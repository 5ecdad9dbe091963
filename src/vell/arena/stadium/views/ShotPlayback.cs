using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Plays the timelines of views.</summary>
static class ShotPlayback
{
    /// <summary>The names of the tracks that film a normal shot, and of those that film a shot from the other side.</summary>
    public const string LeftCamera = "LeftTorkCamera", RightCamera = "RightTorkCamera";

    /// <summary>The promise resolves at the end. It is rejected with "Stopped" if the timeline is stopped, and with another error if there is nothing to play.</summary>
    public static IPromise Play(this TimelineSequencer sequencer, ShotCamera shotCamera, IBoutViewInfo bout)
    {
        bool isReversed = bout.Extras.TryResolve<ReverseShotInfo>(out var reverse, optional: true) && reverse.ShouldReverseShot;
        // Of the two camera tracks, only the one for this side films. The other one is bound to nothing.
        foreach (var track in sequencer.Director?.Asset?.OutputTracks ?? [])
            if (track is ShotCameraTrack) sequencer.Director!.Bind(track, track.Name == (isReversed ? LeftCamera : RightCamera) ? null : shotCamera);
        shotCamera.Film(bout);
        sequencer.PlayFromStart();
        return sequencer.RequestPromiseOnComplete();
    }

    /// <summary>Resolves when the timeline's segment with this index begins. Each segment is one hit, and all hits have the same weight.</summary>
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
