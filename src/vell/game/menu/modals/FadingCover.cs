namespace Vell.Game.Menu;

/// <summary>A picture that is visible whenever a group is. The group appears and disappears at once, while the picture fades.</summary>
sealed class FadingCover : Component
{
    const float FadeSeconds = .2f;

    [Authored] internal CanvasGroup group = null!;
    [Authored] internal Graphic picture = null!;

    protected override void Frame()
    {
        float difference = group.Alpha - picture.Color.A, step = World.Time.UnscaledDelta / FadeSeconds;
        if (difference != 0) picture.Color = picture.Color.WithAlpha(picture.Color.A + Math.Clamp(difference, -step, step));
    }
}
