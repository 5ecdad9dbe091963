namespace Vell.Game.Menu;

/// <summary>Plays an effect at this object's position.</summary>
public sealed class OnActionCreateParticleEffect : Component, IActionResponder
{
    [Authored] public ParticleEffectScriptable Profile = null!;

    /// <summary>One of <see cref="Layers"/>, which decides which cameras show the effect.</summary>
    [Authored] public int visualLayer;
    [Authored] public int sortingLayer;

    /// <summary>Whether the effect stays where it started when this object moves.</summary>
    [Authored] public bool freeFloating;

    [Inject] readonly ParticleEffectLibrary library = null!;

    ParticleEffect? activeParticle;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        ForgetActiveEffect();
        var factory = library.GetFactoryForProfile(Profile);
        activeParticle = freeFloating
            ? factory.Create(Transform.Position, sortingLayer, visualLayer) : factory.Create(Transform, sortingLayer, visualLayer);
        activeParticle.OnRelease += ForgetActiveEffect;
    }

    /// <summary>Ends the latest effect at once if it would last until it is released. Effects that play only once aren't interrupted.</summary>
    public void Clear() => activeParticle?.BeginRelease(finishInstantly: true);

    void ForgetActiveEffect()
    {
        if (activeParticle != null) activeParticle.OnRelease -= ForgetActiveEffect;
        activeParticle = null;
    }
}
