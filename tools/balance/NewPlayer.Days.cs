using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>What a player has at the end of a day.</summary>
public readonly record struct Standing(int StoryWon, double Stars, double Level, int Crystals, int Coins, int Gems, int Challenges);

// What players do beside the story when they come back day after day.
public sealed partial class NewPlayer
{
    const string RareCrystal = "ScriptableObjects/Shop/VirtualCurrencyProducts/ShopBuyRare";

    /// <summary>Nodes of the story, counted from the first.</summary>
    int StoryWon => story.TakeWhile(at => HasWon(at.Galaxy, at.Zone, at.Node)).Count();

    public Standing Standing => new(
        StoryWon, inventory.GetEquipedAliens().Average(static alien => alien.Progress.StarTier.Current),
        inventory.GetEquipedAliens().Average(static alien => alien.Progress.Level.Current), inventory.GetAllLoots().Count(),
        inventory.GetCurrency(CurrencyType.BasicCurrency), inventory.GetCurrency(CurrencyType.PremiumCurrency),
        services.Resolve<TimedChallengeService>().GetDailyChallenges().Count(static day => day.ChallengeCompleted.Current));

    /// <summary>Opens the crystal that ripened meanwhile: who leaves chooses the slowest. Takes what the day gives.</summary>
    public void Arrive()
    {
        if (inventory.GetAllLoots().MaxBy(static loot => loot.TimeToUnlock) is { } ripe) Open(ripe);
        unlockingId = null;
        services.Resolve<TimedChallengeServiceController>().UpdateLoginDate();
        game.World.Frame(1 / 30.0, new());
        Wait(services.Resolve<VellGiftInbox>().ClaimGiftBox("gift_daily"));
    }

    /// <summary>Takes the challenges' rewards, and spends gems on crystals, and coins on the team and its hero.</summary>
    public void Spend()
    {
        game.World.Frame(1 / 30.0, new());
        if (services.Resolve<TimedChallengeService>().NbrOfClaimableChallenges.Current > 0) Wait(profile.ApplyAllAvailableChallengeReward(ProfileModificationReason.Challenge));
        var crystal = game.World.Resources.Load<VellVirtualCurrencyShopItem>(RareCrystal);
        while (inventory.GetCurrency(crystal.CostType) >= crystal.Amount)
        {
            var before = inventory.GetAllLoots().Select(static loot => loot.InstanceID).ToHashSet();
            Wait(profile.VirtualCurrencyPurchase(ProfileModificationReason.Shop, new() { fixedReward = crystal.FixedRewards }, crystal.CostType, crystal.Amount));
            Open(inventory.GetAllLoots().First(loot => !before.Contains(loot.InstanceID)));
        }
        FillTeam();
        LevelUp();
        foreach (var hero in inventory.GetEquippedCharacters()) Improve(hero);
        // Who has more than the team needs raises others.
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

    /// <summary>The day's quick bouts, then the circus, then the hardest quick bout again.</summary>
    bool FightBesideStory()
    {
        game.World.MakeCurrent();
        var quick = services.Resolve<QuickPlayManager>();
        var bouts = quick.Encounters;
        int fresh = Enumerable.Range(0, bouts.Count).LastOrDefault(slot => quick.EncounterProgresses[slot].Wins == 0, -1);
        if (fresh < 0 && services.Resolve<VellGalaxyMapDatabase>().MapHeroMode is { } circus)
            foreach (var at in NodesOf(circus))
                if (!HasWon(at.Item1, at.Item2, at.Item3)) return Fight(at, GameMode.HeroMode);
        var bout = (MutableEncounterInstance)bouts[fresh < 0 ? bouts.Count - 1 : fresh];
        quick.SetPendingEncounter(bout);
        bool isWon = Fight(bout);
        bout.Resolve(new(isWon ? EncounterOutcome.win : EncounterOutcome.loss, bout));
        return isWon;
    }

    bool HasWon(WorldMapData galaxy, IWorldMapZoneData zone, IWorldMapNodeEncounterData node) =>
        services.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(galaxy.GalaxyId)!.HasWon(zone.Id, node.Id);
}
