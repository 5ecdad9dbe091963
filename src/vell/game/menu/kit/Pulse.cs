namespace Vell.Game.Menu;

/// <summary>Makes a graphic pulsate, to mark what should be tapped next.</summary>
public sealed class Pulse : Component
{
    const float Time = 1.1f, Least = .6f;

    protected override void Animate()
    {
        if (Get<Graphic>() is not { } graphic) return;
        float wave = .5f + .5f * MathF.Cos(World.Time.UnscaledPhase(Time) * MathF.Tau);
        graphic.Color = graphic.Color.WithAlpha(Least + (1 - Least) * wave);
    }
}
