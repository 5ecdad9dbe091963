using R3;

namespace Kestra.Vantrel;

/// <summary>Observes whether a list has stopped scrolling. It counts as moving from the start of a drag until it has come to rest.</summary>
public sealed class ScrollIdleTracker
{
    const float Still = .01f;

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
        if (isSettled.Value || scroll.IsDragging || framesSinceDrag++ == 0) return;
        if (scroll.Velocity.Length() <= Still) isSettled.Value = true;
    }
}
