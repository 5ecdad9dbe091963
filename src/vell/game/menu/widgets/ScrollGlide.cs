using System.Collections;

namespace Vell.Game.Menu;

public static class ScrollGlide
{
    const float UnitsPerSecond = 200, MinDuration = .5f;

    /// <summary>Scrolls slowly down a list, to lead the player's eye to a certain row. A row further up is shown at once.</summary>
    /// <param name="target">The position to reach, as in <see cref="ScrollView.VerticalPosition"/>.</param>
    public static IEnumerator GlideTo(this ScrollView list, float target)
    {
        float start = list.VerticalPosition;
        target = Math.Clamp(target, 0, 1);
        var window = list.Viewport ?? (UIRect)list.Transform;
        float distance = (start - target) * Math.Max(0, list.Content!.Rect.Height - window.Rect.Height);
        float duration = Math.Max(MinDuration, distance / UnitsPerSecond);
        for (float time = 0; distance > 1 && time < duration; time += list.World.Time.UnscaledDelta)
        {
            list.VerticalPosition = start + (target - start) * time / duration;
            yield return null;
        }
        list.VerticalPosition = target;
    }
}
