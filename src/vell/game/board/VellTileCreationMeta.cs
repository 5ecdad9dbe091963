namespace Vell.Game.Board;

/// <summary>A request for a certain tile.</summary>
public sealed class VellTileCreationMeta(string? ownerId, VellTileData tileData)
{
    public string? OwnerId { get; } = ownerId;
    public VellTileData TileData { get; } = tileData;
}

/// <summary>Everything that is needed to create a tile.</summary>
public readonly record struct VellTileCreationInformation(float size, VellTileData tileData, string? ownerID);
