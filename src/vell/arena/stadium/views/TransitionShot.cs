using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>What is played over the change of two views. It waits where it hides them both.</summary>
public sealed class TransitionShot : Component
{
    TimelineSequencer Updater => field ??= Get<TimelineSequencer>()!;

    /// <param name="TransitionPoint">Resolves when the views may change.</param>
    /// <param name="Hold">The transition goes no further before it is finished.</param>
    public readonly record struct Transition(IPromise TransitionPoint, ILens Hold);

    public Transition Play()
    {
        foreach (var track in Updater.Director!.Asset!.OutputTracks)
            if (track is AnimationTrack) Updater.Director.Bind(track, Get<Animator>());
        Updater.PlayFromStart();
        return new(Updater.RequestPromiseOnBegin(0), Updater.RequestPauseAtStartOf(0));
    }

    public void Stop() => Updater.Stop();
}
