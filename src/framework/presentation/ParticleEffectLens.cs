using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>Wants an effect to be seen while it is held.</summary>
public sealed class ParticleEffectLens : Lens
{
    public ParticleEffectScriptable? RequestedEffect { get; set; }
    public int Priority { get; set; }
}
