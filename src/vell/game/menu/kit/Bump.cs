namespace Vell.Game.Menu;

/// <summary>Swells for a moment each time something arrives.</summary>
public sealed class Bump : Component
{
    const float Time = .16f, Size = .15f;

    float left;

    public void Hit() => left = 1;

    protected override void Animate()
    {
        if (left <= 0) return;
        left = MathF.Max(0, left - World.Time.Delta / Time);
        Transform.LocalScale = new(1 + Size * left);
    }
}
