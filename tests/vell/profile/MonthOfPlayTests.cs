using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Testing;

namespace Vell.Tests.Profile;

/// <summary>Does what players do in weeks of play, through the real protocol but without the battles themselves.</summary>
public sealed class MonthOfPlayTests : IDisposable
{
    // For a whole month, run this with 2,000 bouts: see benchmarks/README.md
    static readonly int bouts = int.Parse(Environment.GetEnvironmentVariable("VELL_BOUTS") ?? "100", CultureInfo.InvariantCulture);

    readonly TestServer server = new();
    readonly TestPlayer player;
    readonly TestProfile profile;
    readonly Random random = new(1);

    // The expected amounts, which the test counts itself from the authored rewards and prices.
    int coins, gems, crystalsOpened;

    public MonthOfPlayTests()
    {
        player = new(server.Address);
        player.Start();
        profile = new(server: new TestConnection(player, server.Address.Url, server.Address.KeyBase).CreateRequestMethod());
    }

    EconomyScriptable Economy => profile.Get<GameConstantsScriptable>().EconomyScriptable;

    public void Dispose()
    {
        profile.Dispose();
        server.Dispose();
    }

    [Fact]
    public void After_weeks_of_play_game_and_server_agree_and_the_currencies_are_as_expected()
    {
        var startingProfile = profile.Get<StartingProfileScriptable>();
        Wait(profile.Facade.ApplyStartingProfile());
        (coins, gems) = (startingProfile.BasicCurrency, startingProfile.PremiumCurrency);
        var loot = profile.Container.Instantiator.Create<LootManipulator>();
        for (int i = 0; i < bouts; i++)
        {
            Fight();
            if (profile.Inventory.GetAllLoots() is [var crystal, ..]) Open(crystal, loot);
            LevelUp();
        }

        Assert.Equal((coins, gems), (profile.Inventory.GetCurrency(CurrencyType.BasicCurrency), profile.Inventory.GetCurrency(CurrencyType.PremiumCurrency)));
        Assert.Equal(crystalsOpened, profile.Get<ProfileAttributes>().NumLootBoxesOpened);
        Assert.True(crystalsOpened > 0);
        using var nextDay = new TestProfile(player.LoadProfile().Replace('\'', '"'));
        Assert.Equal(Describe(profile), Describe(nextDay));
    }

    void Fight()
    {
        var zones = profile.Get<VellGalaxyMapDatabase>().MapTraining!.Zones;
        var zone = zones[random.Next(zones.Length)];
        var node = (IWorldMapNodeEncounterData)zone.Nodes[random.Next(zone.Nodes.Length)];
        var rewards = profile.Get<NodeRewardGenerator>().GenerateRewardInformation(zone, node, firstTimeReward: random.Next(4) == 0);
        rewards.SetNodeToComplete(new("MapTrainingMode", zone.Id, node.Id));
        var battle = new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(null, null),
            LeftTeam = new(0, [], []),
            RightTeam = new(0, [], []),
            RewardInformation = rewards,
            FixedRewards = rewards.fixedReward,
            LotteryRewards = rewards.lotteryReward,
        };
        var team = profile.Inventory.GetEquipedAliens().Select(alien => new EncounterRewardInfoAlien { InstanceId = alien.ItemInformation.InstanceID, DidWinBattle = true });
        var fighters = new EncounterRewardInfo { Aliens = [.. team, new() { DidWinBattle = false, Level = random.Next(1, 30) }] };
        if (random.Next(4) == 0)
        {
            Wait(profile.Facade.ApplyBattleLoss(battle, fighters));
            return;
        }
        Wait(profile.Facade.ApplyBattleWin(battle, fighters));
        Count(rewards.fixedReward);
        if (random.Next(3) > 0) return;
        Wait(profile.Facade.ApplyBattleEndAdWatch(new(EncounterOutcome.win, battle), fighters, "battle_end", ""));
        Count(rewards.fixedReward);
    }

    void Open(ILootInstance crystal, LootManipulator loot)
    {
        var request = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.OpenLootBox);
        int price = random.Next(2) == 0 && gems >= 5 ? 5 : 0;
        loot.ApplyLootBox(request, crystal, removeLootBox: true, CurrencyType.PremiumCurrency, price);
        var receipt = Wait(profile.Facade.SendCustomRequest(request)).Result;
        gems -= price;
        crystalsOpened++;
        Count(crystal.FixedRewards);

        var sale = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.AutoSell);
        if (!profile.Get<ItemAutosellService>().AutosellAlienBasedOnReceipt(sale, receipt, maxTierForAutosell: 4)) return;
        foreach (var soldAlien in sale.Items.EnumerateAll<ProfileRequestItemRemoveAlien>())
            gems += profile.Inventory.GetAlien(soldAlien.InstanceID)!.Progress.StarTier.Current * Economy.DismissalTorkPremiumCurrencyPerStarTier;
        Wait(profile.Facade.SendCustomRequest(sale));
    }

    void LevelUp()
    {
        var aliens = profile.Inventory.GetAllAliens();
        var alien = aliens[random.Next(aliens.Count)];
        int price = Economy.GetLevelUpgradeCost(alien.Progress.Level.Current, CurrencyType.BasicCurrency);
        if (Wait(profile.Facade.PerformAlienLevelUpInMenu(alien.ItemInformation.InstanceID, CurrencyType.BasicCurrency)).IsResolved()) coins -= price;
        if (random.Next(5) == 0) profile.Facade.EquipAlien(random.Next(3), alien.ItemInformation.InstanceID);
    }

    void Count(IFixedRewards? rewards)
    {
        foreach (var currency in rewards?.CurrencyRewards ?? [])
        {
            if (currency.Type == CurrencyType.BasicCurrency) coins += currency.Amount;
            else gems += currency.Amount;
        }
    }

    T Wait<T>(T promise) where T : IPromise
    {
        for (int i = 0; i < 20 && promise.IsPending(); i++) profile.Step();
        Assert.False(promise.IsPending());
        return promise;
    }

    /// <summary>Describes a profile without its team, which the server receives a little later.</summary>
    static IEnumerable<string> Describe(TestProfile profile) => profile.Describe().Where(line => !line.StartsWith("team")).Order();
}
