using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>
/// Starts and closes whole games at random moments, with a server that randomly refuses, delays or drops requests and restarts. The test
/// counts what the player did, and compares it with the profile at the end.
/// </summary>
public sealed class ThousandStartsTests : IDisposable
{
    // After changes to the game or the server, run this with 1,000 starts: see benchmarks/README.md
    static readonly int startCount = int.Parse(Environment.GetEnvironmentVariable("VELL_STARTS") ?? "10", CultureInfo.InvariantCulture);

    readonly TestServer server = new();
    readonly DeviceFolder folder = new();
    readonly Random random = new(1);
    readonly HashSet<WorldMapNodeUrl> wonNodes = [];
    readonly FaultyProxy proxy = new(seed: 1);

    /// <summary>What the player should own: coins, aliens, and the sum of the aliens' levels.</summary>
    int coins, aliens, levels;

    public void Dispose()
    {
        proxy.Dispose();
        server.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Interruptions_neither_lose_nor_double_coins_aliens_levels_or_wins()
    {
        using (var firstGame = new TestGame(MenuScene.Name, dataFolder: folder.Path, server: server.Address)) (coins, aliens, levels) = ReadProfile(firstGame);
        // The server's failures, a required update and a blocking message. None of them may change the profile.
        proxy.StatusCodes = [300, 301, 302, 303, 357, 358];
        for (int i = 0; i < startCount; i++)
        {
            if (i % 10 == 9) server.Restart();
            // A restart changes the server's address, and the last game may have been closed while the server was disconnected.
            proxy.Server = server.Address.Url;
            using var game = new TestGame(MenuScene.Name, dataFolder: folder.Path, waitsForScene: false, server: new(proxy.Address, server.Address.KeyBase)) { ExpectsErrors = true };
            PlayRandomly(game, frames: random.Next(600));
        }
        Assert.True(proxy.FaultCount > startCount);

        using var lastGame = new TestGame(MenuScene.Name, dataFolder: folder.Path, server: server.Address);
        Assert.Equal((coins, aliens, levels), ReadProfile(lastGame));
        Assert.All(wonNodes, node => Assert.Equal(
            WorldMapNodeState.Complete, lastGame.Resolve<WorldMapProgressManager>().GetExistingMapProgress(node.GalaxyId)?.GetExistingNodeSave(node.ZoneId, node.NodeId)?.State));
    }

    /// <summary>Plays for the given number of frames. Afterwards the caller closes the game, whatever it is doing.</summary>
    void PlayRandomly(TestGame game, int frames)
    {
        IPromise? change = null;
        // The menu that is about to be restarted after an error.
        Scene? failedScene = null;
        for (; frames > 0; frames--)
        {
            // Disconnects or reconnects the server.
            if (random.Next(300) == 0) proxy.Server = proxy.Server == null ? server.Address.Url : null;
            game.Step();
            if (game.World.Scenes.Find<OnlineRetryModal>() is { ModalFullyOpen: true } question)
            {
                if (random.Next(3) == 0) question.No();
                else question.Yes();
            }
            else if (game.World.Scenes.Find<OnlineSyncErrorModal>() is { ModalFullyOpen: true } failure)
            {
                failure.Confirm();
                (change, failedScene) = (null, game.World.Scenes.Active);
            }
            else if (change?.IsPending() != true && game.World.Scenes.Active is { Name: MenuScene.Name } menu && menu != failedScene
                && !game.World.Scenes.Loaded.Any(static scene => scene.Find<OnlineModal>() != null))
                change = SendRandomChange(game);
        }
    }

    /// <summary>Sends a random change of the profile. Like a player, the caller waits for the response before the next one.</summary>
    IPromise SendRandomChange(TestGame game)
    {
        var profile = game.Resolve<ProfileInterface>();
        var ownedAliens = game.Resolve<IReadableInventory>().GetAllAliens();
        var alien = ownedAliens[random.Next(ownedAliens.Count)];
        var constants = game.Resolve<GameConstantsScriptable>();
        int level = alien.Progress.Level.Current, price = constants.EconomyScriptable.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency);
        switch (random.Next(3))
        {
            case 0 when price <= coins && level < constants.GetMaxAlienLevel(alien.Progress.StarTier.Current):
                (coins, levels) = (coins - price, levels + 1);
                return profile.PerformAlienLevelUpInMenu(alien.ItemInformation.InstanceID, CurrencyType.BasicCurrency);
            case 1:
                (aliens, levels) = (aliens + 1, levels + 1);
                return profile.ApplyReward(
                    ProfileModificationReason.Challenge, new() { fixedReward = new FixedRewards { FixedAlienRewards = [new() { alienId = "rhamok", starTier = 2 }] } });
            default:
                return SendWin(game, profile);
        }
    }

    /// <summary>Sends a victory at a random node of the map, with some coins as its reward.</summary>
    IPromise SendWin(TestGame game, ProfileInterface profile)
    {
        var galaxy = game.Resolve<VellGalaxyMapDatabase>().MapTraining!;
        var zone = galaxy.Zones[random.Next(galaxy.Zones.Length)];
        var node = new WorldMapNodeUrl(galaxy.GalaxyId, zone.Id, zone.Nodes[random.Next(zone.Nodes.Length)].Id);
        int prize = random.Next(1, 100);
        var rewards = new RewardInformation { fixedReward = new FixedRewards { CurrencyRewards = [new(CurrencyType.BasicCurrency, prize)] } };
        rewards.SetNodeToComplete(node);
        wonNodes.Add(node);
        coins += prize;
        return profile.ApplyBattleWin(new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
            LeftTeam = new(difficulty: 0, characters: [], aliens: []),
            RightTeam = new(difficulty: 0, characters: [], aliens: []),
            RewardInformation = rewards,
            FixedRewards = rewards.fixedReward,
        }, new() { Aliens = [] });
    }

    static (int Coins, int Aliens, int Levels) ReadProfile(TestGame game)
    {
        var inventory = game.Resolve<IReadableInventory>();
        return (inventory.GetCurrency(CurrencyType.BasicCurrency), inventory.GetAllAliens().Count, inventory.GetAllAliens().Sum(static alien => alien.Progress.Level.Current));
    }
}
