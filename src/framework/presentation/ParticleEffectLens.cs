using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>Requests that a particle effect is shown until the lens is finished. The request with the highest priority applies.</summary>
public sealed class ParticleEffectLens : Lens
{
    public ParticleEffectScriptable? RequestedEffect { get; set; }
    public int Priority { get; set; }
}
