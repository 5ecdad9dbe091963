namespace Vell.Engine;

/// <summary>A filter that removes the touches of fingers that come while another one is down, for as long as they stay.</summary>
sealed class MultiTouchFilter
{
    readonly HashSet<int> ignoredIds = [];

    /// <param name="allowsSeveral">Whether further fingers that come now are accepted. Earlier ones stay ignored.</param>
    public void RemoveExtraTouches(List<Touch> touches, bool allowsSeveral)
    {
        for (int i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (touch.Phase == TouchPhase.Began && i > 0 && !allowsSeveral) ignoredIds.Add(touch.Id);
            if (!ignoredIds.Contains(touch.Id)) continue;
            if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled) ignoredIds.Remove(touch.Id);
            touches.RemoveAt(i--);
        }
    }
}
