namespace Vell.Arena;

/// <summary>Shows an effect once, or once for each target.</summary>
public sealed class ParticleEffectSegmentCreator : Component, IQueueSegmentCreator
{
    [Inject] readonly Instantiator instantiator = null!;

    [Authored] public bool interruptable = true;
    [Authored] public bool disposable;
    [Authored] public ParticleEffectScriptable particleEffect = null!;
    [Authored] public TargetSelector? targetSelector;

    QueueSegmentInfo Info => new(interruptable, CheckPoint: false, disposable, Priority: 0);

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromQueueSegment(_ => CreateWork(), "Deferred Particle Effect Segment", Info, extras);

    IQueueSegment CreateWork() => targetSelector.IsAlive()
        ? new ConcurrentQueueSegments(targetSelector.CurrentValidCharacterTargets.Current.Select(_ => CreateEffect()), Info)
        : CreateEffect();

    ParticleEffectSegment CreateEffect() =>
        instantiator.Create<ParticleEffectSegment>(Info, new ParticleEffectSegment.Config(particleEffect, null));
}
