using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>In a tile's logic: the tile leaves the board as if matched, but the battle does not hear of it.</summary>
public sealed class ConsumeTile : Component, IActionResponder
{
    [Inject] readonly ITile myTile = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => myTile.MatchTile("Finish");
}
