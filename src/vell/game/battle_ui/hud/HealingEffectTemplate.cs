/*
 * Builds the healing effect as a template: a ParticleEffect on the root and one particle system in
 * a child, which does not play merely because it is activated.
 */
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class HealingEffectTemplate
{
    /// <summary>Small lights that rise from a health bar.</summary>
    [Template("Prefabs/Effects/Healing")]
    static void Healing(TemplateNode node)
    {
        node.Add<ParticleEffect>();
        node.Child("Lights").Add<ParticleSystem>(lights =>
        {
            // In front of the health bars, but behind every panel.
            (lights.SortingLayer, lights.SortingOrder, lights.PlaysOnActivation) = (SortingLayers.UI, 3, false);
            // With a rate of 0 and a burst of 14, the lights come as one puff, not a stream. As
            // they are not in world space, they move along with the effect.
            lights.Style = new()
            {
                Sprite = node.Sprite("kit/fx/sparkle"),
                Material = Material.Additive,
                StartColor = Palette.LightTeal,
                EndColor = Palette.Teal.WithAlpha(0),
                Rate = 0,
                Burst = 14,
                Duration = .1f,
                Lifetime = (.5f, .9f),
                Speed = (60, 200),
                Direction = (70, 110),
                Size = (24, 60),
                Spin = (-90, 90),
                Area = new(150, 20),
                InWorldSpace = false,
            };
        });
    }
}
