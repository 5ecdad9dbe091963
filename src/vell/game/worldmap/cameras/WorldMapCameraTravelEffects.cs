/*
 * Plays the warp particles for a given time and then hides their object. The routine that hides it
 * is kept in switchOff, so that a new effect can cancel the pending one.
 */
using System.Collections;

namespace Vell.Game.WorldMap;

/// <summary>Shows stars that rush past when a journey begins.</summary>
public sealed class WorldMapCameraTravelEffects : VantrelInitializableBehaviour
{
    const float TimeToFade = .25f;

    [Authored] public UIParticles particlesWarpEffect = null!;

    Routine? switchOff;

    /// <summary>Replaces an effect that is still visible.</summary>
    public void ShowWarpEffect(float seconds)
    {
        // Comes first because Initialized switches the object off, which would hide an effect that
        // had already started.
        Initialize();
        // Otherwise the earlier routine would hide the new effect too soon.
        StopRoutine(switchOff);
        particlesWarpEffect.Style.Duration = seconds;
        particlesWarpEffect.Object.SetActive(true);
        particlesWarpEffect.Play();
        StartRoutine(ref switchOff, HideAfter(seconds + TimeToFade));
    }

    protected override void Initialized() => particlesWarpEffect.Object.SetActive(false);

    IEnumerator HideAfter(float seconds)
    {
        yield return new WaitSeconds(seconds);
        particlesWarpEffect.Object.SetActive(false);
    }
}
