using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>While it is held, matches of its tiles count as if they had that many more.</summary>
public sealed class TileCountAugmentationLens : Lens
{
    int matches;

    public TileID TileId { get; private set; } = null!;
    public int Count { get; private set; }

    /// <summary>Only every so many matches count for more.</summary>
    public int Interval { get; private set; }

    public void LoadLens(TileID tileId, int count, int interval) => (TileId, Count, Interval) = (tileId, count, interval);

    /// <summary>What the match that happens now counts for beyond its own tiles.</summary>
    internal int CountMatch() => ++matches % Interval == 0 ? Count : 0;
}
