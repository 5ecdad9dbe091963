namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Supplies a board with tiles.</summary>
public interface ITileProducer
{
    void SetTileSize(float tileSize);

    /// <param name="exclude">Kinds to avoid if possible.</param>
    Tile RequestTile(Transform parent, IReadOnlyList<TileID> exclude);

    /// <summary>Returns a tile of the kind with the given index, counted from 0.</summary>
    Tile RequestSystemTile(Transform parent, int tileNumber);
}
