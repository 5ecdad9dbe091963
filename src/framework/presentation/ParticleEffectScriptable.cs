namespace Vell.Framework.Presentation;

/// <summary>A kind of particle effect. To play it, its template is copied.</summary>
public sealed class ParticleEffectScriptable : Asset
{
    public SceneObject particleEffectTemplate = null!;
}
