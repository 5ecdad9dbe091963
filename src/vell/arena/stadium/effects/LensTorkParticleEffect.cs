/*
 * Asks the container's current rig for an effect by its id and keeps the lens of that request. A
 * new rig, a new id or activation replaces the request, and deactivation withdraws it.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Requests one of the model's own effects for the model in a container, while it is enabled.</summary>
public sealed class LensTorkParticleEffect : Component
{
    [Authored] internal TorkContainerBase? torkContainer;
    [Authored] internal string effectId = "";

    readonly List<IDestructibleLens> lenses = [];

    public string EffectId
    {
        get => effectId;
        set
        {
            if (effectId == value) return;
            effectId = value;
            if (IsActiveAndEnabled) Refresh();
        }
    }

    protected override void Activated()
    {
        if (torkContainer != null) torkContainer.CurrentRig.OnValueChanged += Refresh;
        Refresh();
    }

    protected override void Deactivated()
    {
        if (torkContainer != null) torkContainer.CurrentRig.OnValueChanged -= Refresh;
        lenses.FlushLenses();
    }

    void Refresh()
    {
        // Flushing first means that at most one lens is held.
        lenses.FlushLenses();
        // An empty id, a missing container or rig, or a null result leaves no request.
        if (effectId.Length > 0 && torkContainer?.CurrentRig.Current?.RequestParticleEffect(effectId, priority: 0) is { } lens) lenses.Add(lens);
    }
}
