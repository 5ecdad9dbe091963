using R3;

namespace Kestra.Vantrel;

/// <summary>Observes whether a list has stopped scrolling. It counts as moving from the start of a drag until it has come to rest.</summary>
public sealed class ScrollIdleTracker
{
    /// <summary>The speed below which the list counts as resting.</summary>
    const float RestingSpeed = .01f;

    readonly ReactiveProperty<bool> isSettled = new(true);
    readonly ScrollView scroll;
    int framesSinceDrag;

    public ScrollIdleTracker(ScrollView scroll)
    {
        this.scroll = scroll;
        scroll.OnDragBegan += () => isSettled.Value = false;
        scroll.OnDragEnded += () => framesSinceDrag = 0;
    }

    public Observable<bool> IsSettled => isSettled;

    /// <summary>Must be called late in every frame.</summary>
    public void Check()
    {
        // Skips the first frame after a drag: a list that was dragged beyond its end only then starts to move back.
        if (isSettled.Value || scroll.IsDragging || framesSinceDrag++ == 0) return;
        if (scroll.Velocity.Length() <= RestingSpeed) isSettled.Value = true;
    }
}
