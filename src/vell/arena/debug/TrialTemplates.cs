/*
 * Defines the trial rule that LogicTrials loads by the name falling_stars. The root holds a target
 * selector that switches the sky on, and the sky holds the particle system with two children that
 * react to it: one when a star appears, the other when it vanishes.
 */
using Vell.Game.Battle;

namespace Vell.Arena;

static class TrialTemplates
{
    /// <summary>Stars that rain into the ring while there is a target. Each makes a sound when it begins to fall, and shakes the camera when it lands.</summary>
    [Template(LogicTrials.Folder + "falling_stars")]
    static void FallingStars(TemplateNode node)
    {
        var targets = node.Add<TargetSelector>();
        // Starts inactive, so that no star falls before a target is found. The scale lets the
        // values below be given in pixels.
        var sky = node.Layer(Layers.Battle).Child("Sky", active: false).Place(0, BattleLine.FromPixels(700), scale: 1 / BattleLine.PixelsPerUnit);
        // A star covers 420 to 480 pixels a second for 1.4 seconds, about 588 to 672 of the 700
        // down to the ground. Landing is simply the end of its lifetime, so speed, lifetime and
        // height must be changed together.
        var stars = sky.Add<ParticleSystem>(stars =>
        {
            stars.SortingOrder = SaucerRider.EffectOrder;
            stars.Style = new()
            {
                Sprite = node.Resources.Load<Sprite>("kit/stadium/spark_star"),
                Rate = 3,
                Lifetime = 1.4f,
                Speed = (420, 480),
                Direction = (262, 278),
                Size = (50, 80),
                Growth = 1,
                Spin = (-200, 200),
                Area = new(900, 40),
                FadeFrom = .9f,
            };
        });
        node.Add<ActivateWhenTargetVisible>(rain => (rain.targetSelector, rain.ToActivate) = (targets, [sky.Object]));

        var spawnHandler = sky.Child("Begins");
        spawnHandler.Add<OnNewParticleSpawned>(dispatcher => dispatcher._particleSystem = stars);
        spawnHandler.Add<PlayAudioSegmentCreator>(sound => sound.audioClipList = [node.Resources.Load<AudioClip>("audio/effects/tile_land")]);
        var landingHandler = sky.Child("Lands");
        landingHandler.Add<OnParticleDespawned>(dispatcher => dispatcher._particleSystem = stars);
        landingHandler.Add<OnActionShakeCamera>();
    }
}
