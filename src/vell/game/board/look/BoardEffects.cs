/*
 * Draws particles on two signals: a match on the grid puts one frame on each matched cell, and a
 * burst reported by BoardMotion emits a glow and splinters at the tile's picture. One particle
 * system serves the frames of all cells, and each picture gets its own pair on its first burst,
 * which later bursts reuse. Because the systems are shared, they are moved and sized just before
 * they emit.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Shows the light and the splinters of bursting tiles.</summary>
public sealed class BoardEffects : Component
{
    const int SplintersPerTile = 5;
    const float GlowSize = .36f;

    [Inject] readonly BoardMotion motion = null!;
    [Inject] readonly GridBehaviour grid = null!;

    [Authored] public Sprite glow = null!;

    /// <summary>Lights up around matched cells.</summary>
    [Authored] public Sprite frame = null!;

    /// <summary>The effects for the tiles with each picture.</summary>
    readonly Dictionary<Sprite, (ParticleSystem Glow, ParticleSystem Splinters)> bursts = [];

    ParticleSystem frames = null!;

    protected override void Created()
    {
        frames = AddParticles(CreateFrameStyle());
        grid.OnMatchHandler += (cells, _) => ShowFrames(cells);
        motion.OnBurst += Burst;
    }

    void ShowFrames(IReadOnlyList<Cell> cells)
    {
        // Set at each match, so that the frames fit the grid's current spacing.
        frames.Style.Size = grid.LocalSpacing;
        foreach (var cell in cells)
        {
            frames.Transform.Position = cell.Transform.Position;
            frames.Emit(1);
        }
    }

    void Burst(MatchTile tile)
    {
        // Not null here, because BoardMotion raises OnBurst only for tiles that have a look.
        var look = tile.Look!;
        var picture = look.body.Sprite!;
        // The glow keeps the colour of the first tile that burst with this picture.
        if (!bursts.TryGetValue(picture, out var burst))
            bursts.Add(picture, burst = (AddParticles(CreateGlowStyle(look.color)), AddParticles(CreateSplinterStyle(picture))));
        var (light, splinters) = burst;
        light.Transform.Position = splinters.Transform.Position = new(look.PicturePosition, 0);
        light.Style.Size = GlowSize * look.Power;
        light.Emit(1);
        // The cast drops the fraction: a power of 1 gives 5 splinters, 1.3 gives 6 (from 6.5), and
        // BoardMotion's maximum of 1.7 gives 8.
        splinters.Emit((int)(SplintersPerTile * look.Power));
    }

    ParticleSystem AddParticles(ParticleStyle style) => Object.CreateChild("Burst").Add<ParticleSystem>(particles =>
    {
        particles.Object.Layer = Layers.Tile;
        (particles.Style, particles.PlaysOnActivation, particles.SortingLayer) = (style, false, SortingLayers.Effects);
    });

    ParticleStyle CreateFrameStyle() => new()
    {
        Sprite = frame,
        Rate = 0,
        Lifetime = .3f,
        Speed = 0,
        Growth = (1, 1.12f),
        FadeFrom = .5f,
    };

    /// <summary>The splinters are small copies of the tile.</summary>
    static ParticleStyle CreateSplinterStyle(Sprite picture) => new()
    {
        Sprite = picture,
        Rate = 0,
        Lifetime = (.35f, .55f),
        Speed = (.3f, .6f),
        Size = (.035f, .055f),
        Growth = (1, 0),
        Turn = (-40, 40),
        Spin = (-500, 500),
        Drag = 2,
        Gravity = new(0, -2.2f),
        Area = new(.025f),
        IsRound = true,
        EndColor = Color.White,
    };

    /// <summary>
    /// Fades to the same colour with zero alpha, so that the light vanishes without changing its
    /// hue.
    /// </summary>
    ParticleStyle CreateGlowStyle(Color color) => new()
    {
        Sprite = glow,
        Material = Material.Additive,
        Rate = 0,
        Lifetime = .3f,
        Speed = 0,
        Size = GlowSize,
        Growth = (.6f, 1.25f),
        StartColor = color,
        EndColor = color.WithAlpha(0),
        Capacity = 64,
    };
}
