namespace Vell.Game.Model;

public interface IExtraTileSettings
{
    /// <summary>How likely a new tile is one of the extra ones, from 0 to 1.</summary>
    float ExtraTileChanceNormalized { get; }
    IReadOnlyList<VellTileData> ExtraTiles { get; }
}

/// <summary>Tiles that an encounter adds to its board, and the tags of tiles whose matches have no effect in it.</summary>
public sealed class ExtraTileSettingsScriptable : Asset, IExtraTileSettings
{
    [Authored] public float ExtraTileChanceNormalized { get; init; }
    [Authored] internal List<VellTileData> extratiles = [];
    [Authored] public IReadOnlyList<TileTags> InvalidTileTags { get; init; } = [];

    public IReadOnlyList<VellTileData> ExtraTiles => extratiles;
}
