namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Identifies a kind of tile. Two kinds with the same <see cref="ID"/> have the same effect.</summary>
public sealed class TileID : Asset
{
    public string ID = "";
}
