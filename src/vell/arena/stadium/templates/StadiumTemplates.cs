/*
 * Builds seven stadiums from one recipe: each template method passes only a picture name and a
 * light colour to Build. Build adds the environment components and then stacks sprites through its
 * local function Layer, where the sorting order decides what covers what. The renderers that
 * belong to the lit scenery are collected for TorkStadium at the end.
 */
using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>The stadiums: the same bowl, each time with the sky of another battlefield above it.</summary>
static class StadiumTemplates
{
    /// <summary>Distance from the middle of the ring at which aliens stand while they wait.</summary>
    const float WaitingDistance = 18;

    [Template("Templates/Stadiums/Canyon")]
    static void Canyon(TemplateNode node) => Build(node, "canyon", "#FFDCD6");

    [Template("Templates/Stadiums/Lagoon")]
    static void Lagoon(TemplateNode node) => Build(node, "lagoon", "#C9F2F0");

    [Template("Templates/Stadiums/Caldera")]
    static void Caldera(TemplateNode node) => Build(node, "caldera", "#FFC9B0");

    [Template("Templates/Stadiums/Iceshelf")]
    static void Iceshelf(TemplateNode node) => Build(node, "iceshelf", "#DDF0FF");

    [Template("Templates/Stadiums/Market")]
    static void Market(TemplateNode node) => Build(node, "market", "#E9C9FF");

    [Template("Templates/Stadiums/Garden")]
    static void Garden(TemplateNode node) => Build(node, "garden", "#DFF6C9");

    [Template("Templates/Stadiums/Veil")]
    static void Veil(TemplateNode node) => Build(node, "veil", "#F0CFFF");

    /// <summary>
    /// The name becomes part of two sprite paths, so "canyon" needs both canyon_0_sky and
    /// canyon_1_far.
    /// </summary>
    static void Build(TemplateNode node, string name, string light)
    {
        node.Layer(Layers.Battle).Add<ObjectContext>();
        node.Add<TorkStadiumInstaller>(installer => installer.LightColor = Color.FromHex(light));
        node.Add<CombatEnvironment>();
        node.Add<MatchEnvironment>(match =>
            (match.characterLocationLeft, match.characterLocationRight) = (new(new(-WaitingDistance, 0, 0)), new(new(WaitingDistance, 0, 0))));

        var sky = Layer("Sky", $"kit/backgrounds/{name}_0_sky", 0, .05f);
        sky.Object.Add<TallSky>(tallSky => tallSky.drawnHeight = BattleLine.FromPixels(EnvironmentTemplates.ArtHeight));
        Layer("Far", $"kit/backgrounds/{name}_1_far", 1, .2f);
        // Each row of the crowd stands behind a wall.
        var (back, front) = (Layer("BackRow", "kit/stadium/crowd/row_back", 2), Layer("FrontRow", "kit/stadium/crowd/row_front", 4));
        // The orders alternate row, wall, row, wall from 2 to 5; the front row has to stay above
        // the high wall and below the low one.
        Renderer[] walls = [Layer("HighWall", "kit/stadium/crowd/stand508", 3), Layer("LowWall", "kit/stadium/crowd/stand584", 5)];
        back.Object.Add<HoppingCrowd>();
        front.Object.Add<HoppingCrowd>(crowd => crowd.ahead = .5f);
        var bowl = Layer("Bowl", "kit/stadium/bowl", 6);
        Layer("Lamps", "kit/stadium/lamps", 7);
        var rim = Layer("Rim", "kit/stadium/rim", 0);
        // Layer puts its pictures into Background. Once moved to Foreground, the rim's order of 0
        // no longer competes with the bowl's 6.
        rim.SortingLayer = SortingLayers.Foreground;
        // Sky, far scenery and lamps are left out; a new layer counts as lit only if it is listed
        // here.
        node.Add<TorkStadium>(stadium => stadium.litScenery = [.. walls, back, front, bowl, rim]);

        SpriteRenderer Layer(string part, string sprite, int order, float parallax = 1)
        {
            var layer = node.Child(part);
            var picture = layer.Add<SpriteRenderer>(picture =>
            {
                (picture.Sprite, picture.PixelsPerUnit) = (node.Resources.Load<Sprite>(sprite), BattleLine.PixelsPerUnit);
                (picture.SortingLayer, picture.SortingOrder) = (SortingLayers.Background, order);
            });
            // For art of ArtHeight with its pivot in the middle, the top edge lands at
            // GroundLevel, so the line GroundLevel pixels below that edge lies at height 0.
            layer.Transform.PlaceAt(parallax, new(0, BattleLine.FromPixels(EnvironmentTemplates.GroundLevel - EnvironmentTemplates.ArtHeight / 2)));
            return picture;
        }
    }
}
