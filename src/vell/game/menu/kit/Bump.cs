namespace Vell.Game.Menu;

/// <summary>Makes an object swell for a moment, for example when a reward arrives there.</summary>
public sealed class Bump : Component
{
    const float Duration = .16f, ExtraScale = .15f;

    /// <summary>Falls from 1 to 0 during the animation.</summary>
    float remaining;

    public void Play() => remaining = 1;

    protected override void Animate()
    {
        if (remaining <= 0) return;
        remaining = MathF.Max(0, remaining - World.Time.Delta / Duration);
        Transform.LocalScale = new(1 + ExtraScale * remaining);
    }
}
