using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>The pointing finger as an animated figure.</summary>
public sealed class PointyFingerSkeletonGraphic : Component, IPointyFingerGraphic
{
    [Authored] public SkeletonGraphic skeletonGraphic = null!;

    public IPromise DragOn()
    {
        var started = new Deferred();
        StartRoutine(PlayDragOn(started));
        return started;
    }

    public IPromise? DragOff()
    {
        skeletonGraphic.Playback.Play("DragOff", loop: false);
        return null;
    }

    public void DragIdle() => skeletonGraphic.Playback.Play("DragIdle", loop: true);

    /// <summary>The animation follows the world's time, so that all fingers on the screen tap together.</summary>
    public IPromise? Tap()
    {
        skeletonGraphic.Playback.Play("Tap", loop: true).Time = World.Time.Now;
        return null;
    }

    IEnumerator PlayDragOn(Deferred started)
    {
        skeletonGraphic.Playback.Play("DragOn", loop: false);
        yield return null;
        // Restarts the animation, so that its beginning can be seen: the finger is only placed on the screen when the promise is resolved.
        skeletonGraphic.Playback.Play("DragOn", loop: false);
        started.Resolve();
    }
}
