using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>What a player has at the end of a day.</summary>
public readonly record struct Standing(int StoryWon, double Stars, double Level, int Crystals, int Coins, int Gems, int Challenges);

// This part contains what players do besides the story when they return every day.
public sealed partial class NewPlayer
{
    const string RareCrystal = "ScriptableObjects/Shop/VirtualCurrencyProducts/ShopBuyRare";

    /// <summary>The number of nodes of the story that are won, up to the first one that isn't.</summary>
    int StoryWon => story.TakeWhile(stage => HasWon(stage.Galaxy, stage.Zone, stage.Node)).Count();

    public Standing Standing => new(
        StoryWon, inventory.GetEquipedAliens().Average(static alien => alien.Progress.StarTier.Current),
        inventory.GetEquipedAliens().Average(static alien => alien.Progress.Level.Current), inventory.GetAllLoots().Count(),
        inventory.GetCurrency(CurrencyType.BasicCurrency), inventory.GetCurrency(CurrencyType.PremiumCurrency),
        services.Resolve<TimedChallengeService>().GetDailyChallenges().Count(static day => day.ChallengeCompleted.Current));

    /// <summary>Opens the crystal that was unlocked since the last visit (players who leave choose the slowest one), and claims the daily gift.</summary>
    public void Arrive()
    {
        if (inventory.GetAllLoots().MaxBy(static loot => loot.TimeToUnlock) is { } crystal) Open(crystal);
        unlockingId = null;
        services.Resolve<TimedChallengeServiceController>().UpdateLoginDate();
        game.World.Frame(1 / 30.0, new());
        Wait(services.Resolve<VellGiftInbox>().ClaimGiftBox("gift_daily"));
    }

    /// <summary>Claims the rewards of challenges, buys crystals with gems, and improves the team and its hero with coins.</summary>
    public void Spend()
    {
        game.World.Frame(1 / 30.0, new());
        if (services.Resolve<TimedChallengeService>().NbrOfClaimableChallenges.Current > 0) Wait(profile.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge));
        var crystal = game.World.Resources.Load<VellVirtualCurrencyShopItem>(RareCrystal);
        while (inventory.GetCurrency(crystal.CostType) >= crystal.Amount)
        {
            var oldIds = inventory.GetAllLoots().Select(static loot => loot.InstanceID).ToHashSet();
            Wait(profile.VirtualCurrencyPurchase(ProfileModificationReason.Shop, new() { fixedReward = crystal.FixedRewards }, crystal.CostType, crystal.Amount));
            Open(inventory.GetAllLoots().First(loot => !oldIds.Contains(loot.InstanceID)));
        }
        FillTeam();
        LevelUp();
        foreach (var hero in inventory.GetEquippedCharacters()) Improve(hero);
        // Coins that the team doesn't need are spent on other aliens.
        foreach (var alien in inventory.GetAllAliens().OrderByDescending(static alien => alien.Progress.StarTier.Current)) LevelUp(alien);
    }

    void Improve(IInventoryCharacterInstance hero)
    {
        string id = hero.ItemInformation.InstanceID;
        for (int level = 0; level != hero.Progress.Level.Current;)
        {
            level = hero.Progress.Level.Current;
            Wait(profile.PerformCharacterLevelUp(id, CurrencyType.BasicCurrency));
        }
        var boosts = services.Resolve<BoostImprovementRequester>();
        for (int slot = 0; slot < hero.Progress.BoostSlots.Count; slot++)
            while (boosts.GetCostToImprove(id, slot) is { Cost: var cost } && cost.Amount <= inventory.GetCurrency(cost.CurrencyType.ToCurrencyType()))
                Wait(boosts.RequestBoostImprovement(id, slot));
    }

    /// <summary>Fights one of the day's quick bouts, or a bout of the circus if they are won, or the hardest quick bout again if all are won.</summary>
    bool FightBesideStory()
    {
        game.World.MakeCurrent();
        var quick = services.Resolve<QuickPlayManager>();
        var bouts = quick.Encounters;
        int unwonSlot = Enumerable.Range(0, bouts.Count).LastOrDefault(slot => quick.EncounterProgresses[slot].Wins == 0, -1);
        if (unwonSlot < 0 && services.Resolve<VellGalaxyMapDatabase>().MapHeroMode is { } circus)
            foreach (var stage in NodesOf(circus))
                if (!HasWon(stage.Item1, stage.Item2, stage.Item3)) return Fight(stage, GameMode.HeroMode);
        var bout = (MutableEncounterInstance)bouts[unwonSlot < 0 ? bouts.Count - 1 : unwonSlot];
        quick.SetPendingEncounter(bout);
        bool isWon = Fight(bout);
        bout.Resolve(new(isWon ? EncounterOutcome.win : EncounterOutcome.loss, bout));
        return isWon;
    }

    bool HasWon(WorldMapData galaxy, IWorldMapZoneData zone, IWorldMapNodeEncounterData node) =>
        services.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(galaxy.GalaxyId)!.HasWon(zone.Id, node.Id);
}
