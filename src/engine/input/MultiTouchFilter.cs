namespace Vell.Engine;

/// <summary>A filter that removes the touches of fingers that come while another one is down, for as long as they stay.</summary>
sealed class MultiTouchFilter
{
    readonly HashSet<int> ignored = [];

    public void Remove(List<Touch> touches, bool allowsNewOnes)
    {
        for (int i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (touch.Phase == TouchPhase.Began && i > 0 && !allowsNewOnes) ignored.Add(touch.Id);
            if (!ignored.Contains(touch.Id)) continue;
            if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled) ignored.Remove(touch.Id);
            touches.RemoveAt(i--);
        }
    }
}
