using R3;

namespace Kestra.Vantrel;

/// <summary>
/// Observes whether a list has stopped scrolling. It counts as moving from the moment when the player begins to scroll until it has come to rest.
/// </summary>
public sealed class ScrollIdleTracker(ScrollView scroll)
{
    readonly ReactiveProperty<bool> isSettled = new(true);
    int restingFrames;

    public Observable<bool> IsSettled => isSettled;

    /// <summary>Must be called late in every frame.</summary>
    public void Check()
    {
        if (scroll.IsMoving) (isSettled.Value, restingFrames) = (false, 0);
        // Skips the first frame after a drag: a list that was dragged beyond its end only then starts to move back.
        else if (restingFrames++ > 0) isSettled.Value = true;
    }
}
