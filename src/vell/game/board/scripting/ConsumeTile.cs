using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Belongs in a tile's logic. Removes the tile as if it were matched, but without any effect on the battle.</summary>
public sealed class ConsumeTile : Component, IActionResponder
{
    [Inject] readonly ITile myTile = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => myTile.MatchTile("Finish");
}
