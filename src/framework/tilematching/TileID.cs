namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>What tiles of one kind share. Two kinds may share it too and then work alike.</summary>
public sealed class TileID : Asset
{
    public string ID = "";
}
