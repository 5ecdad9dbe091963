using Vell.Game.BattleUi;
using Vell.Arena;

namespace Vell.Game.Battle;

/// <summary>
/// The places where battles are fought. Each has five drawn layers, which move more slowly the farther away they are, and particles in the air.
/// </summary>
static class EnvironmentTemplates
{
    /// <summary>In pixels of the art kit: the height of the layers, and how far below their upper edge the fighters' feet are.</summary>
    public const float ArtHeight = 1000, GroundLevel = 890;

    /// <summary>The distance of each side from the middle in matches of the arena.</summary>
    const float SideDistance = 11;

    /// <summary>The layers from back to front. A parallax of 1 moves like the fighters.</summary>
    static readonly (string Name, float Parallax)[] layers = [("0_sky", .05f), ("1_far", .2f), ("2_mid", .5f), ("3_ground", 1), ("4_front", 1.3f)];

    [Template("Templates/Environments/Canyon")]
    static void Canyon(TemplateNode place)
    {
        AddScenery(place, "canyon");
        AddParticles(place, "kit/fx/puff", rate: 2.5f, "#FFC98A", opacity: .16f, size: (60, 150), wind: (50, 110));
    }

    [Template("Templates/Environments/Lagoon")]
    static void Lagoon(TemplateNode place)
    {
        AddScenery(place, "lagoon");
        AddParticles(place, "kit/fx/glow_white", rate: 5, "#BFFBFF", opacity: .5f, size: (8, 22), wind: (10, 30), rise: 30);
    }

    [Template("Templates/Environments/Caldera")]
    static void Caldera(TemplateNode place)
    {
        AddScenery(place, "caldera");
        AddParticles(place, "kit/fx/glow_amber", rate: 9, "#FFB36B", opacity: .9f, size: (10, 26), wind: (10, 50), rise: 90);
    }

    [Template("Templates/Environments/Iceshelf")]
    static void Iceshelf(TemplateNode place)
    {
        AddScenery(place, "iceshelf");
        AddParticles(place, "kit/fx/glow_white", rate: 14, "#FFFFFF", opacity: .85f, size: (10, 24), wind: (20, 60), rise: -55);
    }

    [Template("Templates/Environments/Market")]
    static void Market(TemplateNode place)
    {
        AddScenery(place, "market");
        AddParticles(place, "kit/fx/glow_amber", rate: 4, "#FFE0A0", opacity: .6f, size: (14, 34), wind: (6, 24), rise: 24);
    }

    [Template("Templates/Environments/Garden")]
    static void Garden(TemplateNode place)
    {
        AddScenery(place, "garden");
        AddParticles(place, "kit/fx/glow_teal", rate: 6, "#E6FF9C", opacity: .8f, size: (12, 28), wind: (8, 30), rise: 16);
    }

    [Template("Templates/Environments/Veil")]
    static void Veil(TemplateNode place)
    {
        AddScenery(place, "veil");
        AddParticles(place, "kit/fx/sparkle", rate: 5, "#E3C8FF", opacity: .7f, size: (14, 36), wind: (-20, 20), rise: 30);
    }

    static void AddScenery(TemplateNode place, string name)
    {
        place.Layer(Engine.Layers.Battle).Add<TorkStadium>();
        place.Add<CombatEnvironment>();
        place.Add<MatchEnvironment>(environment =>
            (environment.characterLocationLeft, environment.characterLocationRight) = (new(new(-SideDistance, 0, 0)), new(new(SideDistance, 0, 0))));
        for (int i = 0; i < layers.Length; i++)
        {
            var layer = place.Child(layers[i].Name).Layer(Engine.Layers.Battle);
            int order = i;
            var picture = layer.Add<SpriteRenderer>(picture =>
            {
                picture.Sprite = place.Resources.Load<Sprite>($"kit/backgrounds/{name}_{layers[order].Name}");
                picture.PixelsPerUnit = BattleLine.PixelsPerUnit;
                // Only the last layer is in front of the fighters.
                (picture.SortingLayer, picture.SortingOrder) = order < layers.Length - 1 ? (SortingLayers.Background, order) : (SortingLayers.Foreground, 0);
            });
            var pivot = picture.Sprite!.Pivot;
            layer.Transform.PlaceAt(layers[i].Parallax, new(0, BattleLine.FromPixels(GroundLevel - ArtHeight * (1 - pivot.Y))));
        }
        place.Object.Transform.Find(layers[0].Name)!.Object.Add<TallSky>(sky => sky.drawnHeight = BattleLine.FromPixels(ArtHeight));
    }

    /// <summary>Adds particles in the air. Sizes and speeds are in pixels of the art kit.</summary>
    static void AddParticles(
        TemplateNode place, string sprite, float rate, string color, float opacity, (float, float) size, (float From, float To) wind, float rise = 0)
    {
        var air = place.Child("Air").Layer(Engine.Layers.Battle);
        air.Transform.LocalScale = new(1 / BattleLine.PixelsPerUnit);
        air.Transform.LocalPosition = new(0, BattleLine.FromPixels(420), 12);
        air.Add<ParticleSystem>(particles =>
        {
            (particles.SortingLayer, particles.SortingOrder) = (SortingLayers.Background, 10);
            var tint = Color.FromHex(color);
            particles.Style = new()
            {
                Sprite = place.Resources.Load<Sprite>(sprite),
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
