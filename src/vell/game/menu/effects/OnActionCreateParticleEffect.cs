namespace Vell.Game.Menu;

/// <summary>Plays an effect at this object's position.</summary>
public sealed class OnActionCreateParticleEffect : Component, IActionResponder
{
    [Authored] public ParticleEffectScriptable Profile = null!;
    [Authored] public int visualLayer;
    [Authored] public int sortingLayer;

    /// <summary>Whether the effect stays where it started when this object moves.</summary>
    [Authored] public bool freeFloating;

    [Inject] readonly ParticleEffectLibrary library = null!;

    ParticleEffect? activeParticle;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        Forget();
        var factory = library.GetFactoryForProfile(Profile);
        activeParticle = freeFloating
            ? factory.Create(Transform.Position, sortingLayer, visualLayer) : factory.Create(Transform, sortingLayer, visualLayer);
        activeParticle.OnRelease += Forget;
    }

    /// <summary>Ends the latest effect at once.</summary>
    public void Clear() => activeParticle?.BeginRelease(true);

    void Forget()
    {
        if (activeParticle != null) activeParticle.OnRelease -= Forget;
        activeParticle = null;
    }
}
