/*
 * Ties a ParticleCloud to a scene object, handing it the style, the world's random source and the
 * object's current matrix on each call. Activation can start the emission, Animate advances it and
 * Draw renders what is alive.
 */
namespace Vell.Engine;

/// <summary>An emitter of particles in the world.</summary>
public sealed class ParticleSystem : Renderer
{
    readonly ParticleCloud cloud = new();

    [Authored] public ParticleStyle Style = new();
    [Authored] public bool PlaysOnActivation = true;

    /// <summary>Whether the particles move in real time, even when the game is slowed down or paused.</summary>
    [Authored] public bool IsUnscaled;

    public int LiveCount => cloud.Count;
    public bool IsEmitting => cloud.IsEmitting;

    public void Play() => cloud.Play(Style, World.Random, Transform.LocalToWorld);
    public void Stop() => cloud.Stop();
    /// <summary>
    /// Doesn't end the emission: if it is running, new particles follow in the next Animate.
    /// </summary>
    public void Clear() => cloud.Clear();
    public void Emit(int count) => cloud.Emit(Style, World.Random, Transform.LocalToWorld, count);

    protected override void Activated()
    {
        base.Activated();
        if (PlaysOnActivation) Play();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        // Both calls are needed: Stop alone would keep the live particles for the next activation,
        // and Clear alone would leave the emission on.
        cloud.Stop();
        cloud.Clear();
    }

    protected override void Animate() =>
        cloud.Advance(Style, World.Random, Transform.LocalToWorld, IsUnscaled ? World.Time.UnscaledDelta : World.Time.Delta);

    protected internal override void Draw(DrawList list, Camera camera) => cloud.Draw(Style, list, Transform.LocalToWorld, Color);
}
