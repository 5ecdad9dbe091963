using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>A crystal that the player owns. It reports a change every second, because its timer runs.</summary>
public sealed class SelectableLootWrapper : SelectableItemWrapper, ITimerProvider
{
    readonly IReadableInventory inventory;
    readonly ITimeService timeService;
    readonly InventoryLootHelper lootHelper;
    readonly LocalizationHelper localizationHelper;
    readonly EconomyScriptable economy;
    readonly Lazy<LootOpening> opening;
    readonly DiscernibleStruct<int> price;
    int? maxTier;

    public SelectableLootWrapper(
        ILootInstance loot, IReadableInventory inventory, ITimeService timeService, InventoryLootHelper lootHelper,
        LocalizationHelper localizationHelper, GameConstantsScriptable gameConstants, Lazy<LootOpening> opening)
    {
        LootInstance = loot;
        (this.inventory, this.timeService, this.lootHelper, this.localizationHelper) = (inventory, timeService, lootHelper, localizationHelper);
        (economy, this.opening) = (gameConstants.EconomyScriptable, opening);
        price = new(CurrentPrice);
        timeService.TimeChanged += Tick;
    }

    public ILootInstance LootInstance { get; }
    public WeakAssetReference HighResAsset => LootInstance.ComplexAssetPath;
    public bool CanRequestLocalNotifactions => LootInstance.LootBase.CanRequestNotifications;

    /// <summary>The price of opening the crystal now, in gems.</summary>
    public IDiscernibleValue<int> Price => price;

    /// <summary>Whether the crystal is being opened: true from the request until all its rewards have been shown.</summary>
    public DiscernibleStruct<bool> HoldSlotOverride { get; } = new(false);

    public override string LocalizedName => LootInstance.LocalizedName;
    public override string LocalizedDescription => LootInstance.LocalizedDescription;
    public override WeakAssetReference LowResAsset => LootInstance.AvatarWeakAsset;
    public override string EquipLocalizedID => "panel_selection_crystal_equip";
    public override string UnequipLocalizedID => "panel_selection_crystal_unequip";
    public override string InfoLocalizedID => "panel_selection_crystal_info";

    /// <summary>Crystals have no stars. Their cards have the frame of tier 1.</summary>
    public override int CurrentTier => 1;
    public override string InstanceID => LootInstance.InstanceID;
    public override bool InUse => inventory.IsLootEquipped(InstanceID);
    public override bool IsSwappable => false;
    public override bool IsNew => LootInstance.IsNew;
    public override bool IsRemovable => false;

    int CurrentPrice => economy.GetPremiumCurrencyCostForLootBox(GetRemainingTime());

    /// <summary>The highest star tier among the possible rewards.</summary>
    int MaxStarTier => maxTier ??= FindMaxStarTier();

    public float GetRemainingTime() => lootHelper.GetTimerRemainingSeconds(LootInstance);
    public float GetTotalTime() => (float)LootInstance.TimeToUnlock;
    public string GetCurrentTimerValue(bool andShorten) => localizationHelper.FormatForText(GetRemainingTime(), andShorten);

    public List<Currency> ListFixedRewardCurrencies() => [.. LootInstance.FixedRewards?.CurrencyRewards ?? []];

    /// <summary>Whether the crystal may contain a random hero; guaranteed heroes don't count.</summary>
    public bool WillAddCharactersToInventory() =>
        LootInstance.LotteryRewards is { } lottery && lottery.LotteryCharacterRewards.Count + lottery.LotterySetRewards.Count > 0;

    /// <summary>Whether the crystal may contain a random alien; guaranteed aliens don't count.</summary>
    public bool WillAddTorksToInventory() =>
        LootInstance.LotteryRewards is { } lottery && lottery.LotteryAlienRewards.Count + lottery.LotterySetRewards.Count > 0;

    /// <summary>Whether the collection has room for the rewards. Otherwise items must be sold before the crystal can be opened.</summary>
    public bool InventoryCanBeFilledWithRewards() =>
        !(WillAddCharactersToInventory() && inventory.IsCharacterInventoryFull())
        && !(WillAddTorksToInventory() && inventory.IsAlienInventoryFull())
        && !(LootInstance.LotteryRewards?.LotteryLootRewards.Count > 0 && inventory.IsLootInventoryFull());

    public override FocusButtonOverride? GetMainFocusButtonOverride() => opening.Value.GetMainFocusButtonOverride(this);

    /// <inheritdoc cref="LootOpening.AttempOpenLoot"/>
    public void AttempOpenLoot(IPanel? parentPanel, Currency? cost = null) => opening.Value.AttempOpenLoot(this, parentPanel, cost);

    /// <inheritdoc cref="LootOpening.OpenLoot"/>
    public IPromise OpenLoot(IPanel? basePanel) => opening.Value.OpenLoot(this, basePanel);

    public override void FlagAsOld() => LootInstance.FlagAsOld();
    public override void Cleanup() => timeService.TimeChanged -= Tick;

    /// <summary>
    /// Returns the values by which lists of crystals are sorted: the remaining seconds for <c>double</c>, the best star tier, and for <c>int</c> the best
    /// star tier times 100 plus its chance in percent.
    /// </summary>
    protected override object? ResolveValue(Type type)
    {
        if (type == typeof(double)) return (double)GetRemainingTime();
        if (type == typeof(SelectableStarTier)) return new SelectableStarTier(MaxStarTier);
        return type == typeof(int) ? MaxStarTier * 100 + GetPercentChanceOfMaxStarTier() : null;
    }

    void Tick(DateTime now)
    {
        ReportChange();
        price.UpdateValue(CurrentPrice);
    }

    int FindMaxStarTier()
    {
        IEnumerable<int> tiers = [1];
        if (LootInstance.FixedRewards is { } fixedRewards)
        {
            tiers = tiers.Concat(fixedRewards.FixedCharacterRewards.Select(static reward => reward.starTier))
                .Concat(fixedRewards.FixedAlienRewards.Select(static reward => reward.starTier))
                .Concat(fixedRewards.FixedSetRewards.Select(static reward => reward.starTier));
        }
        if (LootInstance.LotteryRewards is { } lotteryRewards)
        {
            IEnumerable<LotteryTierReward> rewards = [.. lotteryRewards.LotteryCharacterRewards, .. lotteryRewards.LotteryAlienRewards, .. lotteryRewards.LotterySetRewards];
            tiers = tiers.Concat(rewards.Select(static reward => reward.starTier));
        }
        return tiers.Max();
    }

    int GetPercentChanceOfMaxStarTier() =>
        LootInstance.LootBase.GetTopLootChances(topCount: 1) is [var best, ..] ? (int)MathF.Floor(best.Chance * 100) : 0;
}

public sealed class SelectableCrystalWrapperFactory : Factory<ILootInstance, SelectableLootWrapper>;
