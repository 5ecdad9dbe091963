/*
 * Hands out one factory for each effect profile. The first request for a profile creates an object
 * with a pool and a factory that uses it; the dictionary keeps the factory, so later requests
 * reuse the same pool and its effects.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>Creates the scene's effects. Each kind has its own pool.</summary>
public sealed class ParticleEffectLibrary : VantrelInitializableBehaviour
{
    [Inject] readonly Instantiator instantiator = null!;

    readonly Dictionary<ParticleEffectScriptable, ParticleEffect.Factory> fxFactories = [];

    public ParticleEffect.Factory GetFactoryForProfile(ParticleEffectScriptable profile)
    {
        Initialize();
        if (fxFactories.TryGetValue(profile, out var factory)) return factory;
        var pool = instantiator.AddComponent<PoolingService>(instantiator.CreateObject(profile.AssetName + " pool"));
        factory = instantiator.Create<ParticleEffect.Factory>(pool, instantiator, profile);
        fxFactories.Add(profile, factory);
        return factory;
    }
}
