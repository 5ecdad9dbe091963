using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>
/// Whole games that are started and closed at any moment, on a server that refuses, delays, cuts and goes away as it likes. What the player
/// did is counted beside them.
/// </summary>
public sealed class ThousandStartsTests : IDisposable
{
    // 1,000 are worth a try after changes to either side: benchmarks/README.md
    static readonly int starts = int.Parse(Environment.GetEnvironmentVariable("VELL_STARTS") ?? "10", CultureInfo.InvariantCulture);

    readonly TestServer server = new();
    readonly DeviceFolder folder = new();
    readonly Random random = new(1);
    readonly HashSet<WorldMapNodeUrl> wonNodes = [];
    readonly FaultyProxy proxy = new(seed: 1);
    int coins, aliens, levels;

    public void Dispose()
    {
        proxy.Dispose();
        server.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void The_player_ends_with_all_that_was_won()
    {
        using (var first = new TestGame(MenuScene.Name, dataFolder: folder.Path, server: server.Address)) (coins, aliens, levels) = ReadProfile(first);
        proxy.Codes = [300, 301, 302, 303, 357, 358];
        proxy.Server = server.Address.Address;
        for (int i = 0; i < starts; i++)
        {
            if (i % 10 == 9) server.Restart();
            proxy.Server = server.Address.Address;
            using var game = new TestGame(MenuScene.Name, dataFolder: folder.Path, startsAtOnce: false, server: new(proxy.Address, server.Address.KeyBase)) { ExpectsErrors = true };
            PlayRandomly(game, frames: random.Next(600));
        }
        Assert.True(proxy.Faults > starts);

        using var last = new TestGame(MenuScene.Name, dataFolder: folder.Path, server: server.Address);
        Assert.Equal((coins, aliens, levels), ReadProfile(last));
        Assert.All(wonNodes, node => Assert.Equal(
            WorldMapNodeState.Complete, last.Resolve<WorldMapProgressManager>().GetExistingMapProgress(node.GalaxyId)?.GetExistingNodeSave(node.ZoneId, node.NodeId)?.State));
    }

    /// <summary>For so many frames; then the window closes, whatever happens just then.</summary>
    void PlayRandomly(TestGame game, int frames)
    {
        IPromise? deed = null;
        Scene? lost = null;
        for (; frames > 0; frames--)
        {
            if (random.Next(300) == 0) proxy.Server = proxy.Server == null ? server.Address.Address : null;
            game.Step();
            if (game.World.Scenes.Find<OnlineRetryModal>() is { ModalFullyOpen: true } question)
            {
                if (random.Next(3) == 0) question.No();
                else question.Yes();
            }
            else if (game.World.Scenes.Find<OnlineSyncErrorModal>() is { ModalFullyOpen: true } failure)
            {
                failure.Confirm();
                (deed, lost) = (null, game.World.Scenes.Active);
            }
            else if (deed?.IsPending() != true && game.World.Scenes.Active is { Name: MenuScene.Name } menu && menu != lost
                && !game.World.Scenes.Loaded.Any(static scene => scene.Find<OnlineModal>() != null))
                deed = SendRandomChange(game);
        }
    }

    /// <summary>As a player would: the next deed waits for the answer to this one.</summary>
    IPromise SendRandomChange(TestGame game)
    {
        var profile = game.Resolve<ProfileInterface>();
        var all = game.Resolve<IReadableInventory>().GetAllAliens();
        var alien = all[random.Next(all.Count)];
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
                return Win(game, profile);
        }
    }

    IPromise Win(TestGame game, ProfileInterface profile)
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
            EncounterSource = new EncounterSourceAdHoc(null, null),
            LeftTeam = new(0, [], []),
            RightTeam = new(0, [], []),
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
