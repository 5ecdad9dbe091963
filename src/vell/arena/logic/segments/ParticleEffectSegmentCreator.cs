using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Shows an effect on each target, or on the team's own alien, and waits until it has faded.</summary>
public sealed class ParticleEffectSegmentCreator : Component, IQueueSegmentCreator
{
    // Null in an encounter's own logic, which belongs to no team. Its effects appear in the middle of the ring.
    [InjectOptional] readonly ICombatTeam? combatTeam;

    // Null in headless fights, which have no effects.
    [InjectOptional] readonly ParticleEffectLibrary? library;

    /// <summary>Whether a queue may interrupt the effect for a segment with a higher priority.</summary>
    [Authored] public bool interruptable = true;

    /// <summary>Whether an interrupted effect is dropped. Otherwise, it is shown again.</summary>
    [Authored] public bool disposable;
    [Authored] public ParticleEffectScriptable particleEffect = null!;
    [Authored] public TargetSelector? targetSelector;

    QueueSegmentInfo Info => new(interruptable, CheckPoint: false, disposable, Priority: 0);

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromQueueSegment(_ => CreateWork(), "Deferred Particle Effect Segment", Info, extras);

    IQueueSegment CreateWork()
    {
        if (library == null) return new EmptySegment(Info);
        return targetSelector.IsAlive()
            ? new ConcurrentQueueSegments(targetSelector.CurrentValidTorkTargets.Current.Select(CreateEffect), Info)
            : CreateEffect(combatTeam?.CurrentCombatTorkInstance.Current);
    }

    ParticleEffectSegment CreateEffect(CombatTorkInstance? tork) =>
        new(Info, new(particleEffect, tork?.LiveInstance.Current?.TorkAnimationRig.EffectsParent), library!);
}
