using Vell.Game.Battle;

namespace Vell.Arena;

static class TrialTemplates
{
    /// <summary>Stars rain into the ring while there is somebody to be hit. One hears each begin to fall, and feels it land.</summary>
    [Template(LogicTrials.Folder + "falling_stars")]
    static void FallingStars(TemplateNode node)
    {
        var targets = node.Add<TargetSelector>();
        var sky = node.Layer(Layers.Battle).Child("Sky", active: false).Place(0, BattleLine.FromPixels(700), scale: 1 / BattleLine.PixelsPerUnit);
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

        var begins = sky.Child("Begins");
        begins.Add<OnNewParticleSpawned>(dispatcher => dispatcher._particleSystem = stars);
        begins.Add<PlayAudioSegmentCreator>(sound => sound.audioClipList = [node.Resources.Load<AudioClip>("audio/effects/tile_land")]);
        var lands = sky.Child("Lands");
        lands.Add<OnParticleDespawned>(dispatcher => dispatcher._particleSystem = stars);
        lands.Add<OnActionShakeCamera>();
    }
}
