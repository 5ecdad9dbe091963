namespace Vell.Game.Menu;

/// <summary>A picture that is there whenever a group is. The group jumps, the picture fades after it.</summary>
sealed class FadingCover : Component
{
    const float Seconds = .2f;

    [Authored] internal CanvasGroup group = null!;
    [Authored] internal Graphic picture = null!;

    protected override void Frame()
    {
        float missing = group.Alpha - picture.Color.A, step = World.Time.UnscaledDelta / Seconds;
        if (missing != 0) picture.Color = picture.Color.WithAlpha(picture.Color.A + Math.Clamp(missing, -step, step));
    }
}
