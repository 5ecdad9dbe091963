using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>What a player has at the end of a day.</summary>
/// <param name="WonStoryNodes">The number of nodes of the story that the player has won.</param>
/// <param name="Stars">The average of the aliens in the team, like <paramref name="Level"/>.</param>
/// <param name="CompletedChallenges">1 if the challenge of the day is completed, otherwise 0.</param>
public readonly record struct Standing(int WonStoryNodes, double Stars, double Level, int Crystals, int Coins, int Gems, int CompletedChallenges);

// This part of the class contains what players do besides the story when they return every day.
public sealed partial class NewPlayer
{
    const string RareCrystal = "ScriptableObjects/Shop/VirtualCurrencyProducts/ShopBuyRare";

    /// <summary>The number of nodes of the story that are won, up to the first one that isn't.</summary>
    int WonStoryNodes => story.TakeWhile(stage => HasWon(stage.Galaxy, stage.Zone, stage.Node)).Count();

    public Standing Standing => new(
        WonStoryNodes, inventory.GetEquipedAliens().Average(static alien => alien.Progress.StarTier.Current),
        inventory.GetEquipedAliens().Average(static alien => alien.Progress.Level.Current), inventory.GetAllLoots().Count(),
        inventory.GetCurrency(CurrencyType.BasicCurrency), inventory.GetCurrency(CurrencyType.PremiumCurrency),
        services.Resolve<TimedChallengeService>().GetDailyChallenges().Count(static challenge => challenge.ChallengeCompleted.Current));

    /// <summary>Opens the crystal that was unlocked since the last visit, and claims the daily gift.</summary>
    public void StartVisit()
    {
        // Only one crystal unlocks at a time. Before leaving the game, players choose the one that takes longest.
        if (inventory.GetAllLoots().MaxBy(static loot => loot.TimeToUnlock) is { } crystal) Open(crystal);
        unlockingCrystalId = null;
        services.Resolve<TimedChallengeServiceController>().UpdateLoginDate();
        RunFrame();
        Wait(services.Resolve<VellGiftInbox>().ClaimGiftBox("gift_daily"));
    }

    /// <summary>Claims the rewards of challenges, buys crystals with gems, and improves the team and its hero with coins.</summary>
    public void SpendEverything()
    {
        RunFrame();
        if (services.Resolve<TimedChallengeService>().NbrOfClaimableChallenges.Current > 0) Wait(profile.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge));
        var crystal = game.World.Resources.Load<VellVirtualCurrencyShopItem>(RareCrystal);
        // The amount is the price of one crystal.
        while (inventory.GetCurrency(crystal.CostType) >= crystal.Amount)
        {
            var oldIds = inventory.GetAllLoots().Select(static loot => loot.InstanceID).ToHashSet();
            Wait(profile.VirtualCurrencyPurchase(ProfileModificationReason.Shop, new() { fixedReward = crystal.FixedRewards }, crystal.CostType, crystal.Amount));
            Open(inventory.GetAllLoots().First(loot => !oldIds.Contains(loot.InstanceID)));
        }
        FillTeam();
        RaiseLevels();
        foreach (var hero in inventory.GetEquippedCharacters()) ImproveHero(hero);
        // Coins that the team doesn't need are spent on other aliens.
        foreach (var alien in inventory.GetAllAliens().OrderByDescending(static alien => alien.Progress.StarTier.Current)) TryRaiseLevel(alien);
    }

    void ImproveHero(IInventoryCharacterInstance hero)
    {
        string id = hero.ItemInformation.InstanceID;
        // Until the level no longer rises, because there are too few coins or it is the highest.
        for (int level = 0; level != hero.Progress.Level.Current;)
        {
            level = hero.Progress.Level.Current;
            Wait(profile.PerformCharacterLevelUp(id, CurrencyType.BasicCurrency));
        }
        var boosts = services.Resolve<BoostImprovementRequester>();
        // ToCurrencyType converts the definition of the cost's currency to the enum that the inventory uses.
        for (int slot = 0; slot < hero.Progress.BoostSlots.Count; slot++)
            while (boosts.GetCostToImprove(id, slot) is { Cost: var cost } && cost.Amount <= inventory.GetCurrency(cost.CurrencyType.ToCurrencyType()))
                Wait(boosts.RequestBoostImprovement(id, slot));
    }

    /// <summary>
    /// Fights one of the day's quick battles, or a battle of the circus if those are won, or the hardest quick battle again if all are won.
    /// Returns whether the player won.
    /// </summary>
    bool FightBesideStory()
    {
        game.World.MakeCurrent();
        var quickPlay = services.Resolve<QuickPlayManager>();
        var quickEncounters = quickPlay.Encounters;
        // The last one that isn't won, which is also the hardest. -1 if all are won.
        int unwonSlot = Enumerable.Range(0, quickEncounters.Count).LastOrDefault(slot => quickPlay.EncounterProgresses[slot].Wins == 0, -1);
        if (unwonSlot < 0 && services.Resolve<VellGalaxyMapDatabase>().MapHeroMode is { } circusGalaxy)
            foreach (var stage in NodesOf(circusGalaxy))
                if (!HasWon(stage.Galaxy, stage.Zone, stage.Node)) return Fight(stage, GameMode.HeroMode);
        var encounter = (MutableEncounterInstance)quickEncounters[unwonSlot < 0 ? quickEncounters.Count - 1 : unwonSlot];
        quickPlay.SetPendingEncounter(encounter);
        bool isWon = Fight(encounter);
        encounter.Resolve(new(isWon ? EncounterOutcome.win : EncounterOutcome.loss, encounter));
        return isWon;
    }

    bool HasWon(WorldMapData galaxy, IWorldMapZoneData zone, IWorldMapNodeEncounterData node) =>
        services.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(galaxy.GalaxyId)!.HasWon(zone.Id, node.Id);
}
