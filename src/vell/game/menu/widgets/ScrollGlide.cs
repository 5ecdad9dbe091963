using System.Collections;

namespace Vell.Game.Menu;

public static class ScrollGlide
{
    const float UnitsPerSecond = 200, Shortest = .5f;

    /// <summary>Leads the player's eye through a list to what is next to be looked at.</summary>
    /// <param name="target">As <see cref="ScrollView.VerticalPosition"/>.</param>
    public static IEnumerator GlideTo(this ScrollView list, float target)
    {
        float start = list.VerticalPosition;
        target = Math.Clamp(target, 0, 1);
        var window = list.Viewport ?? (UIRect)list.Transform;
        float way = MathF.Abs(target - start) * Math.Max(0, list.Content!.Rect.Height - window.Rect.Height);
        float length = Math.Max(Shortest, way / UnitsPerSecond);
        for (float time = 0; way > 1 && time < length; time += list.World.Time.UnscaledDelta)
        {
            list.VerticalPosition = start + (target - start) * time / length;
            yield return null;
        }
        list.VerticalPosition = target;
    }
}
