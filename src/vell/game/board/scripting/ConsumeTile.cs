using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>
/// Belongs in a tile's logic. Removes the tile with the animation of a match, but it doesn't hit, heal or charge anything. Only its own logic responds.
/// </summary>
public sealed class ConsumeTile : Component, IActionResponder
{
    [Inject] readonly ITile myTile = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => myTile.MatchTile(animationTrigger: "Finish");
}
