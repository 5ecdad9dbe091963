using Vell.Game.Board;

namespace Vell.Tests.Board;

public class TileManagerTests
{
    [Fact]
    public void New_tiles_are_first_forced_then_extra_by_chance_and_then_of_kinds_not_excluded()
    {
        using var board = new TestBattleBoard();
        var kinds = board.Kinds;
        var tiles = board.Tiles;
        tiles.ForceNextTile(new(ownerId: "", kinds[5]));
        tiles.ForceNextTile(new(ownerId: "", kinds[4]));
        tiles.AddExtraTile(kinds[6]);
        tiles.SetExtraTileChance(.5f);
        // After the two forced tiles: .4 is below the chance and gives an extra tile, 0 chooses the first of these; .5 gives none, and .99 chooses
        // the last kind that isn't excluded.
        board.Test.World.Random.SetNextDraws(.4f, 0, .5f, .99f);
        var parent = board.Scene.Create("Parent").Transform;
        var excludedIds = kinds.Skip(3).Select(static kind => kind.TileID).ToList();
        var tileIds = Enumerable.Range(0, 4).Select(_ => tiles.RequestTile(parent, excludedIds).TileID).ToList();
        Assert.Equal([kinds[5].TileID, kinds[4].TileID, kinds[6].TileID, kinds[2].TileID], tileIds);
        // There are only seven kinds, which are numbered from 0 to 6.
        Assert.Contains("System Tile for tile number: 7 does not exist",
            Assert.ThrowsAny<Exception>(() => tiles.RequestSystemTile(parent, 7)).Message);
    }

    [Fact]
    public void Reused_tile_art_follows_the_current_darkening_of_its_tag()
    {
        using var board = new TestBattleBoard();
        var parent = board.Scene.Create("Parent").Transform;
        var typeTile = new VellTileCreationMeta(ownerId: null, board.Kinds[^1]);
        var darkness = board.Scene.Find<TileDarkenManager>()!;
        var darkLens = darkness.RequestLens([TileTags.alienType, TileTags.coin]);
        darkness.RequestLens([TileTags.coin]);
        var tile = board.Tiles.RequestSpecificTile(parent, typeTile);
        var art = tile.ArtComp;
        Assert.False(art.GetInChildren<TileDarkenController>()!.isNotDarkened);
        tile.ConsumeTile();
        darkLens.Finish();
        Assert.Equal([TileTags.coin], darkness.CachedTags);

        // Requests tiles until one gets the art of the consumed tile from the pool.
        while (board.Tiles.RequestSpecificTile(parent, typeTile).ArtComp != art) { }
        Assert.True(art.GetInChildren<TileDarkenController>()!.isNotDarkened);
    }
}
