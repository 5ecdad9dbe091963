/*
 * Requests one effect from the rig of each valid target and keeps the returned lenses, by which
 * the requests are later withdrawn. Refresh flushes the old lenses and requests anew, on
 * activation, when the targets change and when another effect is assigned.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Plays an effect on all targets while it is enabled.</summary>
public sealed class LensParticleEffect : Component
{
    [Authored] internal TargetSelector targetSelector = null!;
    [Authored] internal ParticleEffectScriptable? particleEffect;

    readonly List<IDestructibleLens> lenses = [];

    public ParticleEffectScriptable? ParticleEffect
    {
        get => particleEffect;
        set
        {
            if (particleEffect == value) return;
            particleEffect = value;
            // While disabled, only the field changes, and the next activation requests the new
            // effect.
            if (IsActiveAndEnabled) Refresh();
        }
    }

    protected override void Activated()
    {
        targetSelector.CurrentValidTorkTargets.OnValueChanged += Refresh;
        Refresh();
    }

    protected override void Deactivated()
    {
        targetSelector.CurrentValidTorkTargets.OnValueChanged -= Refresh;
        lenses.FlushLenses();
    }

    void Refresh()
    {
        lenses.FlushLenses();
        if (particleEffect == null) return;
        // A target without a live instance or rig is skipped until a later refresh.
        foreach (var tork in targetSelector.CurrentValidTorkTargets.Current)
            if (tork.LiveInstance.Current?.TorkAnimationRig is { } rig) lenses.Add(rig.RequestParticleEffect(particleEffect, priority: 0));
    }
}
