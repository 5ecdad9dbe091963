using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Tiles match if they are of the same kind.</summary>
public sealed class TileComparison : ITileMatchComparison
{
    public bool Matches(Tile? tile1, Tile? tile2) => tile1 != null && tile2 != null && tile1.TileID == tile2.TileID;
}

/// <summary>A tile matches any other tile that can be matched at all. Not used by the game.</summary>
public sealed class AlwaysMatch : ITileMatchComparison
{
    public bool Matches(Tile? tile1, Tile? tile2) => tile2 is { Matchable: true };
}
