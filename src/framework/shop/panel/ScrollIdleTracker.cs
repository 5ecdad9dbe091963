using R3;

namespace Kestra.Vantrel;

/// <summary>Whether a list stands still. It moves from the first touch that drags it until it has run out.</summary>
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

    /// <summary>To be called late in each frame.</summary>
    public void Check()
    {
        if (isSettled.Value || scroll.IsDragging || framesSinceDrag++ == 0) return;
        if (scroll.Velocity.Length() <= Still) isSettled.Value = true;
    }
}
