namespace Vell.Game.Menu;

/// <summary>Makes an object swell for a moment, for example when a reward arrives there.</summary>
public sealed class Bump : Component
{
    const float Time = .16f, Size = .15f;

    float remaining;

    public void Play() => remaining = 1;

    protected override void Animate()
    {
        if (remaining <= 0) return;
        remaining = MathF.Max(0, remaining - World.Time.Delta / Time);
        Transform.LocalScale = new(1 + Size * remaining);
    }
}
