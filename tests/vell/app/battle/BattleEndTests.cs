namespace Vell.Tests.App;

public class BattleEndTests
{
    [Fact]
    public void A_won_bout_pays_coins_and_experience_that_are_still_there_after_the_next_start()
    {
        var folder = Directory.CreateTempSubdirectory("vell-");
        int before;
        string after;
        using (var game = new TestGame(dataFolder: folder.FullName))
        {
            before = Coins(game);
            game.FightTo(Side.Right);
            game.Until(() => Coins(game) > before);
            after = Describe(game);
        }
        using (var game = new TestGame(dataFolder: folder.FullName))
        {
            Assert.Equal(after, Describe(game));
            Assert.All(game.Resolve<Inventory>().GetEquipedAliens(), static alien => Assert.True(alien.Progress.XP.Current > 0));
        }
        folder.Delete(recursive: true);
    }

    static int Coins(TestGame game) => game.Resolve<Inventory>().GetCurrency(CurrencyType.BasicCurrency);

    static string Describe(TestGame game) => $"{Coins(game)} coins, " + string.Join(", ", game.Resolve<Inventory>().GetAllAliens()
        .Select(static alien => $"{alien.Representation.LocalizedName} {alien.Progress.Level.Current} {alien.Progress.XP.Current}"));
}
