using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Covers the change between two views. It waits at the point where it hides them both.</summary>
public sealed class TransitionShot : Component
{
    TimelineSequencer Updater => field ??= Get<TimelineSequencer>()!;

    /// <param name="TransitionPoint">Resolves when the views can be exchanged.</param>
    /// <param name="Hold">The transition goes on when this lens is finished.</param>
    public readonly record struct Transition(IPromise TransitionPoint, ILens Hold);

    public Transition Play()
    {
        foreach (var track in Updater.Director!.Asset!.OutputTracks)
            if (track is AnimationTrack) Updater.Director.Bind(track, Get<Animator>());
        Updater.PlayFromStart();
        // The timeline has one segment, which begins at the point where both views are hidden.
        return new(Updater.RequestPromiseOnBegin(0), Updater.RequestPauseAtStartOf(0));
    }

    public void Stop() => Updater.Stop();
}
