using Vell.Game.Menu;

namespace Vell.Game.Scripting;

/// <summary>Plays an effect where this object is.</summary>
public sealed class OnActionSpawnParticle : VantrelInitializableBehaviour, IActionResponder
{
    [Authored] internal ParticleEffectScriptable profile = null!;
    [Authored] internal string layerName = "";
    [Inject] readonly ParticleEffectLibrary library = null!;

    // An unknown layer name gives -1, so Math.Max replaces it with the default layer.
    public void DispatchEvent(IVantrelWrapper? extras) =>
        library.GetFactoryForProfile(profile).Create(Transform.Position, sortingLayer: 0, Math.Max(Layers.Find(layerName), Layers.Default));
}
