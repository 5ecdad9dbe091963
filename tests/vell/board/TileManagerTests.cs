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
        tiles.ForceNextTile(new("", kinds[5]));
        tiles.ForceNextTile(new("", kinds[4]));
        tiles.AddExtraTile(kinds[6]);
        tiles.SetExtraTileChance(.5f);
        board.Test.World.Random.SetNextDraws(.4f, 0, .5f, .99f);
        var parent = board.Scene.Create("Parent").Transform;
        var excludedIds = kinds.Skip(3).Select(static kind => kind.TileID).ToList();
        var tileIds = Enumerable.Range(0, 4).Select(_ => tiles.RequestTile(parent, excludedIds).TileID).ToList();
        Assert.Equal([kinds[5].TileID, kinds[4].TileID, kinds[6].TileID, kinds[2].TileID], tileIds);
        Assert.Contains("System Tile for tile number: 7 does not exist",
            Assert.ThrowsAny<Exception>(() => tiles.RequestSystemTile(parent, 7)).Message);
    }

    [Fact]
    public void Reused_tile_art_follows_the_current_darkening_of_its_tag()
    {
        using var board = new TestBattleBoard();
        var parent = board.Scene.Create("Parent").Transform;
        var alien = new VellTileCreationMeta(null, board.Kinds[6]);
        var darkness = board.Scene.Find<TileDarkenManager>()!;
        var darkLens = darkness.RequestLens([TileTags.alienType, TileTags.coin]);
        darkness.RequestLens([TileTags.coin]);
        var first = board.Tiles.RequestSpecificTile(parent, alien);
        var art = first.ArtComp;
        Assert.False(art.GetInChildren<TileDarkenController>()!.isNotDarkened);
        first.ConsumeTile();
        darkLens.Finish();
        Assert.Equal([TileTags.coin], darkness.CachedTags);

        while (board.Tiles.RequestSpecificTile(parent, alien).ArtComp != art) { }
        Assert.True(art.GetInChildren<TileDarkenController>()!.isNotDarkened);
    }
}
