using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Until this lens finishes, matches of <see cref="TileId"/> count as if they had <see cref="Count"/> more tiles.</summary>
public sealed class TileCountAugmentationLens : Lens
{
    int matchCount;

    public TileID TileId { get; private set; } = null!;
    public int Count { get; private set; }

    /// <summary>Only every n-th match counts for more; 1 means every match.</summary>
    public int Interval { get; private set; }

    public void LoadLens(TileID tileId, int count, int interval) => (TileId, Count, Interval) = (tileId, count, interval);

    /// <summary>Registers a match and returns how many additional tiles it counts for.</summary>
    internal int CountMatch() => ++matchCount % Interval == 0 ? Count : 0;
}
