using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Shows in the log that a click has reached a tile.</summary>
public sealed class TileTouchHandler : Component, IPointerClickHandler
{
    public void PointerClicked(PointerEvent pointer) => Log.Current.Write("Ah?");

    public Tile? GetTileAtLocation(RaycastHit? result) => result?.Object.Get<Tile>();
}
