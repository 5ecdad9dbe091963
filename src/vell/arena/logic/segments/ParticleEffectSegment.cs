using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Shows an effect and waits until it has faded.</summary>
public sealed class ParticleEffectSegment(QueueSegmentInfo info, ParticleEffectSegment.Config cfg, ParticleEffectLibrary library) : BaseSegment(info)
{
    /// <param name="Parent">Null for the middle of the ring.</param>
    public readonly record struct Config(ParticleEffectScriptable Effect, Transform? Parent);

    readonly Deferred isFinished = new();
    readonly ParticleEffect.Factory factory = library.GetFactoryForProfile(cfg.Effect);
    ParticleEffect? effect;

    public override string SegmentName => "Particle Segment";
    public override IPromise SegmentFinished => isFinished;

    public override void StartSegment()
    {
        effect = cfg.Parent is { } parent
            ? factory.Create(parent, SaucerRider.EffectOrder, Layers.Battle) : factory.Create(Vector3.Zero, SaucerRider.EffectOrder, Layers.Battle);
        effect.OnRelease += Finish;
    }

    public override void StopSegment()
    {
        if (effect == null) return;
        effect.OnRelease -= Finish;
        effect.BeginRelease(finishInstantly: false);
        effect = null;
    }

    void Finish()
    {
        // Unsubscribes, because the pool will use the same effect for others.
        effect!.OnRelease -= Finish;
        effect = null;
        isFinished.Resolve();
    }
}
