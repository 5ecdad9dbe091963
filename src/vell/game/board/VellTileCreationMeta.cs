namespace Vell.Game.Board;

/// <summary>A tile that somebody wants to have exactly so.</summary>
public sealed class VellTileCreationMeta(string? ownerId, VellTileData tileData)
{
    public string? OwnerId { get; } = ownerId;
    public VellTileData TileData { get; } = tileData;
}

/// <summary>All that making a tile needs to know.</summary>
public readonly record struct VellTileCreationInformation(float size, VellTileData tileData, string? ownerID);
