using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>An alien that the player owns, as an element of the screens.</summary>
public sealed class SelectableAlienWrapper : SelectableItemWrapper, ITierProvider, ILevelProvider, IAlienTypeProvider
{
    readonly Inventory inventory;
    readonly EconomyScriptable economy;
    readonly AlienStats.Factory statsFactory;
    readonly DiscernibleStruct<int> basicLevelCost = new(0), premiumLevelCost = new(0);

    public SelectableAlienWrapper(
        IInventoryAlienInstance instance, Inventory inventory, GameConstantsScriptable gameConstants, AlienStats.Factory statsFactory)
    {
        (AlienInstance, this.inventory, this.statsFactory) = (instance, inventory, statsFactory);
        economy = gameConstants.EconomyScriptable;
        UpdateCosts();
        Progress.Level.OnValueChanged += ChangeLevel;
        Progress.StarTier.OnValueChanged += ChangeTier;
    }

    public event Action<int>? OnTierUpdate;
    public event Action<int>? OnLevelUpdate;

    /// <summary>Never raised, because an alien keeps its type.</summary>
    public event Action<AlienTypeScriptable?>? OnTypeUpdate { add { } remove { } }

    public IInventoryAlienInstance AlienInstance { get; }
    public AlienSkeletonUIAsset SkeletonUIAsset => Base.AlienSkeletonUIAsset;
    public override string LocalizedName => AlienInstance.Representation.LocalizedName;
    public override string LocalizedDescription => AlienInstance.Representation.LocalizedDescription;
    public override string LocalizedTitle => AlienInstance.Representation.LocalizedTitle;
    public override WeakAssetReference LowResAsset => Base.SimpleWeakAsset;
    public override string EquipLocalizedID => "panel_selection_equip";
    public override string UnequipLocalizedID => "panel_selection_unequip";
    public override string InfoLocalizedID => "panel_selection_info";
    public override int CurrentTier => Progress.StarTier.Current;
    public int CurrentLevel => Progress.Level.Current;
    public AlienTypeScriptable? CurrentType => Base.AlienType;
    public override string InstanceID => AlienInstance.ItemInformation.InstanceID;
    public override bool InUse => inventory.IsAlienEquipped(InstanceID);
    public override bool IsSwappable => true;
    public override bool IsNew => AlienInstance.ItemInformation.IsNew.Current;
    public override bool IsRemovable => true;

    /// <summary>The price of the next level in coins.</summary>
    public IDiscernibleValue<int> BasicLevelCost => basicLevelCost;

    /// <summary>The price of the next level in gems, for an alien without enough experience.</summary>
    public IDiscernibleValue<int> PremiumLevelCost => premiumLevelCost;

    /// <summary>In the order smart, speed, strength, health.</summary>
    public List<int> Stats
    {
        get
        {
            var stats = GetStats(CurrentLevel);
            return [.. Enum.GetValues<AlienStatType>().Select(stat => stats.GetStat(stat).TotalStatValue)];
        }
    }

    IAlienBase Base => AlienInstance.Representation.AlienBase;
    IAlienProgress Progress => AlienInstance.Progress;

    /// <summary>Whether the alien has enough experience for the next level.</summary>
    public bool CheckTorkExpMeterFull() => Progress.XP.Current >= economy.TorkXpNeededToLevel(CurrentLevel);

    /// <summary>Whether the stat is higher at this level than at the one before. Always true for level 1.</summary>
    public bool CheckStatGrew(AlienStatType stat, int level) =>
        level == 1 || GetStats(level).GetStat(stat).TotalStatValue > GetStats(level - 1).GetStat(stat).TotalStatValue;

    public override void FlagAsOld() => inventory.FlagAlienAsOld(InstanceID);

    public override void Cleanup()
    {
        Progress.Level.OnValueChanged -= ChangeLevel;
        Progress.StarTier.OnValueChanged -= ChangeTier;
    }

    /// <summary>Returns the values by which lists of aliens are sorted: the level for <c>int</c>, the stars and the type.</summary>
    protected override object? ResolveValue(Type type)
    {
        if (type == typeof(int)) return CurrentLevel;
        if (type == typeof(SelectableStarTier)) return new SelectableStarTier(CurrentTier);
        return type == typeof(AlienTypeScriptable) ? CurrentType : null;
    }

    void ChangeLevel()
    {
        ReportChange();
        OnLevelUpdate?.Invoke(CurrentLevel);
        UpdateCosts();
    }

    void ChangeTier()
    {
        ReportChange();
        OnTierUpdate?.Invoke(CurrentTier);
    }

    void UpdateCosts()
    {
        basicLevelCost.UpdateValue(economy.GetLevelUpgradeCost(CurrentLevel, CurrencyType.BasicCurrency));
        premiumLevelCost.UpdateValue(economy.GetLevelUpgradeCost(CurrentLevel, CurrencyType.PremiumCurrency));
    }

    AlienStats GetStats(int level) => statsFactory.Create(Base, CurrentTier, level, characterInstance: null);
}

public sealed class SelectableAlienWrapperFactory : Factory<IInventoryAlienInstance, SelectableAlienWrapper>;
