using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.Game.Model;

public interface IGRBTileData
{
    TileID TileID { get; }
    SceneObject? TileArt { get; }
    SceneObject? TileLogic { get; }
    TileSettings DefaultTileSettings { get; }
    IReadOnlyList<TileTags> DefaultTileTags { get; }
}

/// <summary>A kind of board tile.</summary>
public sealed class VellTileData : Asset, IGRBTileData, ITileDataInfo
{
    /// <summary>Tiles match if they refer to the same asset.</summary>
    public TileID TileID = null!;
    public SceneObject? TileArt;
    public SceneObject? TileLogic;
    public Sprite? PrevewTexture;
    public TileSettings DefaultTileSettings = new();

    /// <summary>Arena only: whether matching, or tapping, such a tile gives the turn more time.</summary>
    public bool IncreasesTimerOnMatch, IncreasesTimerOnTap;
    [Authored] internal List<TileTags> defaultTileTags = [];

    public IReadOnlyList<TileTags> DefaultTileTags => defaultTileTags;
    TileID IGRBTileData.TileID => TileID;
    SceneObject? IGRBTileData.TileArt => TileArt;
    SceneObject? IGRBTileData.TileLogic => TileLogic;
    TileSettings IGRBTileData.DefaultTileSettings => DefaultTileSettings;

    public bool HasTag(TileTags tag) => defaultTileTags.Contains(tag);

    /// <summary>Whether the tile has at least one of the tags.</summary>
    public bool HasTag(IReadOnlyCollection<TileTags> tags)
    {
        foreach (var tag in tags)
            if (defaultTileTags.Contains(tag)) return true;
        return false;
    }
}
