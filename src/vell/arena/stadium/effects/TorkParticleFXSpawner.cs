/*
 * Compares, in each late frame, the effects that both rigs list with those playing here, creates
 * the missing ones and releases those no longer listed. One dictionary per side holds the running
 * effects by their profile. This happens only between the activating and deactivated callbacks,
 * which set and clear the current view.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Plays the effects that the view's models request, for as long as they do.</summary>
[CallbackOrder(Late = 110)]
public sealed class TorkParticleFXSpawner : Component, IBoutViewLifetimeListener
{
    [Inject] readonly ParticleEffectLibrary fxLibrary = null!;

    readonly Dictionary<ParticleEffectScriptable, ParticleEffect> leftCurrentEffects = [], rightCurrentEffects = [];
    /// <summary>
    /// Scratch set shared by both sides, so each update has to leave it empty for the next.
    /// </summary>
    readonly HashSet<ParticleEffectScriptable> noLongerRequested = [];
    readonly List<Lens> fadingEffectLenses = [];
    IBoutViewInfo? currentInfo;

    public void BoutViewActivating(IBoutViewInfo info) => currentInfo = info;

    /// <summary>Ends all effects at once.</summary>
    public void BoutViewDeactivated(IBoutViewInfo info)
    {
        currentInfo = null;
        EndEffects(leftCurrentEffects);
        EndEffects(rightCurrentEffects);
        fadingEffectLenses.FlushLenses();
    }

    protected override void LateFrame()
    {
        if (currentInfo == null) return;
        UpdateEffects(currentInfo.LeftTork, leftCurrentEffects);
        UpdateEffects(currentInfo.RightTork, rightCurrentEffects);
    }

    static void EndEffects(Dictionary<ParticleEffectScriptable, ParticleEffect> effects)
    {
        foreach (var effect in effects.Values) effect.BeginRelease(finishInstantly: true);
        effects.Clear();
    }

    void UpdateEffects(TorkAnimationRig rig, Dictionary<ParticleEffectScriptable, ParticleEffect> currentEffects)
    {
        // Starts from all running effects and strikes out those still requested: with A and B
        // running and B and C requested, C is created and A is left to be released.
        noLongerRequested.UnionWith(currentEffects.Keys);
        // Without a living rig nothing is struck out, so all effects of this side are released.
        if (rig.IsAlive())
            foreach (var effect in rig.CurrentParticleEffects)
            {
                if (!noLongerRequested.Remove(effect)) currentEffects.Add(effect, fxLibrary.GetFactoryForProfile(effect).Create(rig.EffectsParent, SaucerRider.EffectOrder, Layers.Battle));
            }
        foreach (var endedEffect in noLongerRequested)
        {
            currentEffects.Remove(endedEffect, out var effect);
            // The effect may fade out, and its lens is kept for deactivation to flush.
            fadingEffectLenses.Add(effect!.BeginRelease(finishInstantly: false));
        }
        noLongerRequested.Clear();
    }
}
