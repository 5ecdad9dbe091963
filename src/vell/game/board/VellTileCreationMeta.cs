namespace Vell.Game.Board;

/// <summary>A request for a certain tile.</summary>
/// <param name="ownerId">The ID of the tile's owner, which the board doesn't use. Null if there is none.</param>
public sealed class VellTileCreationMeta(string? ownerId, VellTileData tileData)
{
    public string? OwnerId { get; } = ownerId;
    public VellTileData TileData { get; } = tileData;
}

/// <summary>Everything that is needed to create a tile.</summary>
public readonly record struct VellTileCreationInformation(float size, VellTileData tileData, string? ownerID);
