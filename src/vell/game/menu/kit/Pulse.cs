namespace Vell.Game.Menu;

/// <summary>Makes a graphic pulsate, to mark what should be tapped next.</summary>
public sealed class Pulse : Component
{
    const float PeriodSeconds = 1.1f, MinAlpha = .6f;

    protected override void Animate()
    {
        if (Get<Graphic>() is not { } graphic) return;
        float wave = .5f + .5f * MathF.Cos(World.Time.UnscaledPhase(PeriodSeconds) * MathF.Tau);
        graphic.Color = graphic.Color.WithAlpha(MinAlpha + (1 - MinAlpha) * wave);
    }
}
