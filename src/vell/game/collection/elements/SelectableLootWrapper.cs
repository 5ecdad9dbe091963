using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>A crystal of the player; what it shows changes every second, with its timer.</summary>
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

    /// <summary>What it costs to open the crystal now, in premium currency.</summary>
    public IDiscernibleValue<int> Price => price;

    /// <summary>True from the moment in which the crystal is opened until everything that was in it has been shown.</summary>
    public DiscernibleStruct<bool> HoldSlotOverride { get; } = new(false);

    public override string LocalizedName => LootInstance.LocalizedName;
    public override string LocalizedDescription => LootInstance.LocalizedDescription;
    public override WeakAssetReference LowResAsset => LootInstance.AvatarWeakAsset;
    public override string EquipLocalizedID => "panel_selection_crystal_equip";
    public override string UnequipLocalizedID => "panel_selection_crystal_unequip";
    public override string InfoLocalizedID => "panel_selection_crystal_info";
    public override int CurrentTier => 1;
    public override string InstanceID => LootInstance.InstanceID;
    public override bool InUse => inventory.IsLootEquipped(InstanceID);
    public override bool IsSwappable => false;
    public override bool IsNew => LootInstance.IsNew;
    public override bool IsRemovable => false;

    int CurrentPrice => economy.GetPremiumCurrencyCostForLootBox(GetRemainingTime());

    /// <summary>The most stars that anything in it can have.</summary>
    int MaxStarTier => maxTier ??= FindMaxStarTier();

    public float GetRemainingTime() => lootHelper.GetTimerRemainingSeconds(LootInstance);
    public float GetTotalTime() => (float)LootInstance.TimeToUnlock;
    public string GetCurrentTimerValue(bool andShorten) => localizationHelper.FormatForText(GetRemainingTime(), andShorten);

    public List<Currency> ListFixedRewardCurrencies() => [.. LootInstance.FixedRewards?.CurrencyRewards ?? []];

    /// <summary>Whether a hero may be drawn; those that are given for certain don't count.</summary>
    public bool WillAddCharactersToInventory() =>
        LootInstance.LotteryRewards is { } lottery && lottery.LotteryCharacterRewards.Count + lottery.LotterySetRewards.Count > 0;

    /// <summary>The same for aliens.</summary>
    public bool WillAddTorksToInventory() =>
        LootInstance.LotteryRewards is { } lottery && lottery.LotteryAlienRewards.Count + lottery.LotterySetRewards.Count > 0;

    /// <summary>False: something has to be sold before the crystal is opened.</summary>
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

    /// <summary>A whole number stands for the best star tier in hundreds and its chance in percent.</summary>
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
        if (LootInstance.FixedRewards is { } given)
        {
            tiers = tiers.Concat(given.FixedCharacterRewards.Select(static reward => reward.starTier))
                .Concat(given.FixedAlienRewards.Select(static reward => reward.starTier))
                .Concat(given.FixedSetRewards.Select(static reward => reward.starTier));
        }
        if (LootInstance.LotteryRewards is { } drawn)
        {
            IEnumerable<LotteryTierReward> rewards = [.. drawn.LotteryCharacterRewards, .. drawn.LotteryAlienRewards, .. drawn.LotterySetRewards];
            tiers = tiers.Concat(rewards.Select(static reward => reward.starTier));
        }
        return tiers.Max();
    }

    int GetPercentChanceOfMaxStarTier() =>
        LootInstance.LootBase.GetTopLootChances(1) is [var best, ..] ? (int)MathF.Floor(best.Chance * 100) : 0;
}

public sealed class SelectableCrystalWrapperFactory : Factory<ILootInstance, SelectableLootWrapper>;
