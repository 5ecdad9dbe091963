using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>While it is held, matches of its tiles count as if they had that many more.</summary>
public sealed class TileCountAugmentationLens : Lens
{
    public TileID TileId { get; private set; } = null!;
    public int Count { get; private set; }

    public void LoadLens(TileID tileId, int count) => (TileId, Count) = (tileId, count);
}
