namespace Vell.Engine;

/// <summary>An emitter of particles on a canvas, which are drawn in order with its other graphics.</summary>
public sealed class UIParticles : Graphic
{
    readonly ParticleCloud cloud = new();

    public UIParticles() => RaycastTarget = false;

    [Authored] public ParticleStyle Style = new() { InWorldSpace = false };
    [Authored] public bool PlaysOnActivation = true;

    /// <summary>Whether the particles move in real time, even when the game is slowed down or paused.</summary>
    [Authored] public bool IsUnscaled = true;

    public void Play() => cloud.Play(Style, World.Random, Transform.LocalToWorld);
    public void Stop() => cloud.Stop();
    public void Emit(int count) => cloud.Emit(Style, World.Random, Transform.LocalToWorld, count);

    protected override void Activated()
    {
        base.Activated();
        if (PlaysOnActivation) Play();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        cloud.Stop();
        cloud.Clear();
    }

    protected override void Animate() =>
        cloud.Advance(Style, World.Random, Transform.LocalToWorld, IsUnscaled ? World.Time.UnscaledDelta : World.Time.Delta);

    protected internal override void DrawGraphic(GraphicContext context) =>
        cloud.Draw(Style, context.List, Transform.LocalToWorld, Color * context.Tint);
}
