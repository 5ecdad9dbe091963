using Vell.Game.BattleUi;
using Vell.Arena;

namespace Vell.Game.Battle;

/// <summary>The arenas. Each has five drawn layers, which move more slowly the farther away they are, and particles in the air.</summary>
static class EnvironmentTemplates
{
    const float ArtHeight = 1000, Feet = 890;

    /// <summary>The distance of each side from the middle.</summary>
    const float Home = 11;

    static readonly (string Name, float Parallax)[] layers = [("0_sky", .05f), ("1_far", .2f), ("2_mid", .5f), ("3_ground", 1), ("4_front", 1.3f)];

    [Template("Templates/Environments/Canyon")]
    static void Canyon(TemplateNode arena)
    {
        Layers(arena, "canyon");
        Air(arena, "kit/fx/puff", 2.5f, "#FFC98A", .16f, size: (60, 150), wind: (50, 110));
    }

    [Template("Templates/Environments/Lagoon")]
    static void Lagoon(TemplateNode arena)
    {
        Layers(arena, "lagoon");
        Air(arena, "kit/fx/glow_white", 5, "#BFFBFF", .5f, size: (8, 22), wind: (10, 30), rise: 30);
    }

    [Template("Templates/Environments/Caldera")]
    static void Caldera(TemplateNode arena)
    {
        Layers(arena, "caldera");
        Air(arena, "kit/fx/glow_amber", 9, "#FFB36B", .9f, size: (10, 26), wind: (10, 50), rise: 90);
    }

    [Template("Templates/Environments/Iceshelf")]
    static void Iceshelf(TemplateNode arena)
    {
        Layers(arena, "iceshelf");
        Air(arena, "kit/fx/glow_white", 14, "#FFFFFF", .85f, size: (10, 24), wind: (20, 60), rise: -55);
    }

    [Template("Templates/Environments/Market")]
    static void Market(TemplateNode arena)
    {
        Layers(arena, "market");
        Air(arena, "kit/fx/glow_amber", 4, "#FFE0A0", .6f, size: (14, 34), wind: (6, 24), rise: 24);
    }

    [Template("Templates/Environments/Garden")]
    static void Garden(TemplateNode arena)
    {
        Layers(arena, "garden");
        Air(arena, "kit/fx/glow_teal", 6, "#E6FF9C", .8f, size: (12, 28), wind: (8, 30), rise: 16);
    }

    [Template("Templates/Environments/Veil")]
    static void Veil(TemplateNode arena)
    {
        Layers(arena, "veil");
        Air(arena, "kit/fx/sparkle", 5, "#E3C8FF", .7f, size: (14, 36), wind: (-20, 20), rise: 30);
    }

    static void Layers(TemplateNode arena, string name)
    {
        arena.Layer(Engine.Layers.Battle).Add<TorkStadium>();
        arena.Add<CombatEnvironment>();
        arena.Add<MatchEnvironment>(environment =>
            (environment.characterLocationLeft, environment.characterLocationRight) = (new(new(-Home, 0, 0)), new(new(Home, 0, 0))));
        for (int i = 0; i < layers.Length; i++)
        {
            var layer = arena.Child(layers[i].Name).Layer(Engine.Layers.Battle);
            int order = i;
            var picture = layer.Add<SpriteRenderer>(picture =>
            {
                picture.Sprite = arena.Resources.Load<Sprite>($"kit/backgrounds/{name}_{layers[order].Name}");
                picture.PixelsPerUnit = BattleLine.PixelsPerUnit;
                (picture.SortingLayer, picture.SortingOrder) = order < 4 ? (SortingLayers.Background, order) : (SortingLayers.Foreground, 0);
            });
            var pivot = picture.Sprite!.Pivot;
            layer.Transform.PlaceAt(layers[i].Parallax, new(0, BattleLine.FromPixels(Feet - ArtHeight * (1 - pivot.Y))));
        }
        arena.Object.Transform.Find(layers[0].Name)!.Object.Add<TallSky>(sky => sky.drawnHeight = BattleLine.FromPixels(ArtHeight));
    }

    /// <summary>Adds particles in the air. Sizes and speeds are in pixels of the art kit.</summary>
    static void Air(
        TemplateNode arena, string sprite, float rate, string color, float opacity, (float, float) size, (float From, float To) wind, float rise = 0)
    {
        var air = arena.Child("Air").Layer(Engine.Layers.Battle);
        air.Transform.LocalScale = new(1 / BattleLine.PixelsPerUnit);
        air.Transform.LocalPosition = new(0, BattleLine.FromPixels(420), 12);
        air.Add<ParticleSystem>(particles =>
        {
            (particles.SortingLayer, particles.SortingOrder) = (SortingLayers.Background, 10);
            var tint = Color.FromHex(color);
            particles.Style = new()
            {
                Sprite = arena.Resources.Load<Sprite>(sprite),
                Rate = rate,
                Lifetime = (5, 9),
                Speed = (wind.From, wind.To),
                Direction = (-12, 12),
                Gravity = new(0, rise / 3),
                Drag = .2f,
                Size = size,
                Growth = (1, .8f),
                Spin = (-30, 30),
                Area = new(700, 430),
                StartColor = tint.WithAlpha(opacity),
                EndColor = tint.WithAlpha(0),
                FadeFrom = .4f,
                InWorldSpace = false,
                Capacity = 120,
            };
        });
    }
}
