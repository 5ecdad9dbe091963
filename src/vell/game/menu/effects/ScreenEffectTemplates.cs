/*
 * Builds the layer for screen effects, the ZippanPanel and the effects themselves. The particle
 * systems all come from AddParticles, which keeps them from playing on activation;
 * ParticleEffect.Reconfigure starts them each time an effect leaves its pool. The bursts end by
 * themselves, whereas Sparkles goes on until something calls BeginRelease.
 */
namespace Vell.Game.Menu;

/// <summary>Templates of the effects that play over screens, and of the layer that holds them.</summary>
static class ScreenEffectTemplates
{
    [Template("Prefabs/UI/ParticleEffectsPanel")]
    static void Panel(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Effects);
        var depth = node.Add<CameraDepthSorterCanvas>(canvas => canvas.countsAsLayerable = false);
        node.Add<ParticleEffectsPanel>(panel => (panel.depthHandler, panel.rectTransform) = (depth, node.UIRect));
    }

    [Template(ZippanPanel.Template)]
    static void Zippan(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Flights);
        var rotatedArea = node.Child("Turned").Rect(Anchor.Center, 0, 0, 2600, 2600);
        var lines = rotatedArea.Child("Lines").Fill().Picture("kit/planets/travel_streaks", keepsShape: false);
        lines.Material = Material.Additive;
        node.Add<ZippanPanel>(panel => (panel.myCanvas, panel.ZippanImage, panel.ZippanRotate) = (node.Object.Get<Canvas>()!, lines, rotatedArea.UIRect));
    }

    /// <summary>A handful of coins that leap up and fall.</summary>
    [Template("Prefabs/Effects/CoinBurst")]
    static void CoinBurst(TemplateNode node) => AddBurst(node, "kit/icons/currency_basic");

    /// <summary>A handful of gems that leap up and fall.</summary>
    [Template("Prefabs/Effects/MoneyBurst")]
    static void MoneyBurst(TemplateNode node) => AddBurst(node, "kit/icons/currency_premium");

    static void AddBurst(TemplateNode node, string picture)
    {
        // EffectType keeps its default of 0, ReleaseImmediately, so the release begins as soon as
        // the burst starts and waits for the pieces to vanish.
        node.Add<ParticleEffect>();
        // Directions between 50 and 130 centre on 90, straight up. A piece that leaves at 1000
        // against a gravity of 2200 peaks after about .45 seconds, some 227 units up, and then
        // falls.
        AddParticles(node.Child("Pieces"), new()
        {
            Sprite = node.Sprite(picture),
            Rate = 0,
            Burst = 10,
            Duration = .1f,
            Lifetime = (.8f, 1.2f),
            Speed = (500, 1000),
            Direction = (50, 130),
            Gravity = new(0, -2200),
            Size = (60, 90),
            Growth = (1, .7f),
            Turn = (-30, 30),
            Spin = (-200, 200),
            FadeFrom = .8f,
            InWorldSpace = false,
        });
        AddSparkle(node.Child("Light"), burst: 10, rate: 0);
    }

    /// <summary>Small stars that are emitted until the effect is released.</summary>
    [Template("Prefabs/Effects/Sparkles")]
    static void Sparkles(TemplateNode node)
    {
        node.Add<ParticleEffect>(effect => effect.EffectType = ParticleEffectType.PersistUntilReleased);
        AddSparkle(node.Child("Stars"), burst: 0, rate: 24);
    }

    /// <summary>
    /// Use a burst for an effect that ends and a rate for one that lasts. A positive burst sets
    /// Duration to .1; otherwise it is 0, which ParticleEffect.IsStillRunning takes as endless and
    /// doesn't wait for. Without that, a released Sparkles would never get to the step that stops
    /// its emission.
    /// </summary>
    internal static void AddSparkle(TemplateNode node, int burst, float rate) => AddParticles(node, new()
    {
        Sprite = node.Sprite("kit/fx/sparkle"),
        Material = Material.Additive,
        Rate = rate,
        Burst = burst,
        Duration = burst > 0 ? .1f : 0,
        Lifetime = (.4f, .9f),
        Speed = (40, 260),
        Size = (30, 80),
        Growth = (1, 0),
        Spin = (-120, 120),
        Area = new(60),
        IsRound = true,
        InWorldSpace = false,
    });

    /// <summary>
    /// SortingLayer is fixed here, while Reconfigure sets the order within it for each use.
    /// </summary>
    static void AddParticles(TemplateNode node, ParticleStyle style) => node.Add<ParticleSystem>(system =>
        (system.Style, system.SortingLayer, system.PlaysOnActivation) = (style, (int)ScreenLayer.Effects, false));
}
