namespace Vell.Framework.Presentation;

/// <summary>A kind of particle effect; what plays is a copy of its template.</summary>
public sealed class ParticleEffectScriptable : Asset
{
    public SceneObject particleEffectTemplate = null!;
}
