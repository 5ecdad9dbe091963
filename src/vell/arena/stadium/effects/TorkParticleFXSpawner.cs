using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Plays the effects that the view's models request, for as long as they do.</summary>
[CallbackOrder(Late = 110)]
public sealed class TorkParticleFXSpawner : Component, IBoutViewLifetimeListener
{
    [Inject] readonly ParticleEffectLibrary fxLibrary = null!;

    readonly Dictionary<ParticleEffectScriptable, ParticleEffect> leftCurrentEffects = [], rightCurrentEffects = [];
    readonly HashSet<ParticleEffectScriptable> cache = [];
    readonly List<Lens> finishing = [];
    IBoutViewInfo? currentInfo;

    public void BoutViewActivating(IBoutViewInfo info) => currentInfo = info;

    /// <summary>Ends all effects at once.</summary>
    public void BoutViewDeactivated(IBoutViewInfo info)
    {
        currentInfo = null;
        End(leftCurrentEffects);
        End(rightCurrentEffects);
        finishing.FlushLenses();
    }

    protected override void LateFrame()
    {
        if (currentInfo == null) return;
        Follow(currentInfo.LeftTork, leftCurrentEffects);
        Follow(currentInfo.RightTork, rightCurrentEffects);
    }

    static void End(Dictionary<ParticleEffectScriptable, ParticleEffect> effects)
    {
        foreach (var effect in effects.Values) effect.BeginRelease(finishInstantly: true);
        effects.Clear();
    }

    void Follow(TorkAnimationRig rig, Dictionary<ParticleEffectScriptable, ParticleEffect> currentEffects)
    {
        cache.UnionWith(currentEffects.Keys);
        if (rig.IsAlive())
            foreach (var effect in rig.CurrentParticleEffects)
            {
                if (!cache.Remove(effect)) currentEffects.Add(effect, fxLibrary.GetFactoryForProfile(effect).Create(rig.EffectsParent, SaucerRider.EffectOrder, Layers.Battle));
            }
        foreach (var endedEffect in cache)
        {
            currentEffects.Remove(endedEffect, out var effect);
            finishing.Add(effect!.BeginRelease(finishInstantly: false));
        }
        cache.Clear();
    }
}
