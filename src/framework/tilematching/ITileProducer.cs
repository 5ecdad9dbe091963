namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Supplies a board with tiles.</summary>
public interface ITileProducer
{
    void SetTileSize(float tileSize);

    /// <param name="exclude">Kinds that the board does not want, if it can be helped.</param>
    Tile RequestTile(Transform parent, IReadOnlyList<TileID> exclude);

    /// <summary>A tile of the supplier's kind of this number, counted from 0.</summary>
    Tile RequestSystemTile(Transform parent, int tileNumber);
}
