using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Testing;

namespace Vell.Tests.Profile;

/// <summary>Does what players do in weeks of play, through the real protocol but without the battles themselves.</summary>
public sealed class MonthOfPlayTests : IDisposable
{
    // For a whole month, run this with 2,000 battles: see benchmarks/README.md
    static readonly int battleCount = int.Parse(Environment.GetEnvironmentVariable("VELL_BOUTS") ?? "100", CultureInfo.InvariantCulture);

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
        for (int i = 0; i < battleCount; i++)
        {
            ReportBattle();
            if (profile.Inventory.GetAllLoots() is [var crystal, ..]) Open(crystal, loot);
            LevelUp();
        }

        Assert.Equal((coins, gems), (profile.Inventory.GetCurrency(CurrencyType.BasicCurrency), profile.Inventory.GetCurrency(CurrencyType.PremiumCurrency)));
        Assert.Equal(crystalsOpened, profile.Get<ProfileAttributes>().NumLootBoxesOpened);
        Assert.True(crystalsOpened > 0);
        // The test player returns JSON with ' instead of ".
        using var reloadedProfile = new TestProfile(player.LoadProfile().Replace('\'', '"'));
        Assert.Equal(Describe(profile), Describe(reloadedProfile));
    }

    /// <summary>Reports the result of a random battle of the training map, which is won in three of four cases.</summary>
    void ReportBattle()
    {
        var zones = profile.Get<VellGalaxyMapDatabase>().MapTraining!.Zones;
        var zone = zones[random.Next(zones.Length)];
        var node = (IWorldMapNodeEncounterData)zone.Nodes[random.Next(zone.Nodes.Length)];
        var rewards = profile.Get<NodeRewardGenerator>().GenerateRewardInformation(zone, node, firstTimeReward: random.Next(4) == 0);
        rewards.SetNodeToComplete(new("MapTrainingMode", zone.Id, node.Id));
        var battle = new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
            // Empty teams will do, because nobody fights.
            LeftTeam = new(difficulty: 0, characters: [], aliens: []),
            RightTeam = new(difficulty: 0, characters: [], aliens: []),
            RewardInformation = rewards,
            FixedRewards = rewards.fixedReward,
            LotteryRewards = rewards.lotteryReward,
        };
        var team = profile.Inventory.GetEquipedAliens().Select(alien => new EncounterRewardInfoAlien { InstanceId = alien.ItemInformation.InstanceID, DidWinBattle = true });
        // The last one is the opponent's alien, which needs no ID.
        var aliensInBattle = new EncounterRewardInfo { Aliens = [.. team, new() { DidWinBattle = false, Level = random.Next(1, 30) }] };
        if (random.Next(4) == 0)
        {
            Wait(profile.Facade.ApplyBattleLoss(battle, aliensInBattle));
            return;
        }
        Wait(profile.Facade.ApplyBattleWin(battle, aliensInBattle));
        AddToExpected(rewards.fixedReward);
        if (random.Next(3) > 0) return;
        // A player who watches an ad gets the reward again.
        Wait(profile.Facade.ApplyBattleEndAdWatch(new(EncounterOutcome.win, battle), aliensInBattle, adPlacementID: "battle_end", adServerID: ""));
        AddToExpected(rewards.fixedReward);
    }

    /// <summary>Opens a crystal and sells the aliens from it that the player already owns.</summary>
    void Open(ILootInstance crystal, LootManipulator loot)
    {
        var request = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.OpenLootBox);
        // Half of all crystals are opened before their timer ends, for a few gems.
        int price = random.Next(2) == 0 && gems >= 5 ? 5 : 0;
        loot.ApplyLootBox(request, crystal, removeLootBox: true, CurrencyType.PremiumCurrency, price);
        var response = Wait(profile.Facade.SendCustomRequest(request)).Result;
        gems -= price;
        crystalsOpened++;
        AddToExpected(crystal.FixedRewards);

        var sale = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.AutoSell);
        if (!profile.Get<ItemAutosellService>().AutosellAlienBasedOnReceipt(sale, response, maxTierForAutosell: 4)) return;
        foreach (var soldAlien in sale.Items.EnumerateAll<ProfileRequestItemRemoveAlien>())
            gems += profile.Inventory.GetAlien(soldAlien.InstanceID)!.Progress.StarTier.Current * Economy.DismissalTorkPremiumCurrencyPerStarTier;
        Wait(profile.Facade.SendCustomRequest(sale));
    }

    /// <summary>Buys a level for a random alien if there are enough coins. Sometimes also puts the alien into the team.</summary>
    void LevelUp()
    {
        var aliens = profile.Inventory.GetAllAliens();
        var alien = aliens[random.Next(aliens.Count)];
        int price = Economy.GetLevelUpgradeCost(alien.Progress.Level.Current, CurrencyType.BasicCurrency);
        if (Wait(profile.Facade.PerformAlienLevelUpInMenu(alien.ItemInformation.InstanceID, CurrencyType.BasicCurrency)).IsResolved()) coins -= price;
        if (random.Next(5) == 0) profile.Facade.EquipAlien(random.Next(3), alien.ItemInformation.InstanceID);
    }

    void AddToExpected(IFixedRewards? rewards)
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
