/*
 * Builds a tile as a new scene object with a component of the given class, scaled to the cell
 * size.
 */
namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Makes tiles of the game's own class.</summary>
public sealed class TileFactory<T>(Instantiator instantiator) : IFactory<Transform, TileID, TileSettings, float, T> where T : Tile
{
    static readonly int tileLayer = Layers.Find("Tile");

    public T Create(Transform parent, TileID tileID, TileSettings tileSettings, float size)
    {
        var tileObject = instantiator.CreateObject("Tile", parent);
        tileObject.Transform.LocalScale = new(size, size, 1);
        // Settings and ID are null on a new tile, and properties such as Movable read the
        // settings, so both are assigned before it is returned.
        var tile = instantiator.AddComponent<T>(tileObject);
        (tile.TileSettings, tile.TileID) = (tileSettings, tileID);
        tileObject.Layer = tileLayer;
        return tile;
    }
}
