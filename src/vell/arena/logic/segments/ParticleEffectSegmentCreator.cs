using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Shows an effect on each target, or on the team's own alien, and waits until it has faded.</summary>
public sealed class ParticleEffectSegmentCreator : Component, IQueueSegmentCreator
{
    // An encounter's logic belongs to no team; its effects are seen in the middle of the ring.
    [InjectOptional] readonly ICombatTeam? combatTeam;

    // Fights that nobody watches have no effects.
    [InjectOptional] readonly ParticleEffectLibrary? library;

    [Authored] public bool interruptable = true;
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
