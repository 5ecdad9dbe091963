using Vell.Framework.Online;

namespace Vell.Tests.App;

public class GameStartTests
{
    [Fact]
    public void A_new_player_gets_a_team_and_is_the_same_after_the_next_start()
    {
        var folder = Directory.CreateTempSubdirectory("vell-");
        string[] first = Play(), second = Play();
        folder.Delete(recursive: true);

        Assert.Equal(first, second);
        Assert.Equal(4, first.Length);

        string[] Play()
        {
            using var game = new TestGame(dataFolder: folder.FullName);
            var inventory = game.Resolve<Inventory>();
            return [game.Resolve<ISessionCredentialsProvider>().UserID!, $"{inventory.GetCurrency(CurrencyType.BasicCurrency)}",
                .. inventory.GetEquipedAliens().Select(static alien => $"{alien.ItemInformation.InstanceID} {alien.Representation.AlienBase.BaseID}")];
        }
    }
}
