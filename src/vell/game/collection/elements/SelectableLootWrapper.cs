using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Game.Collection;

/// <summary>A crystal of the player; what it shows changes every second, with its timer.</summary>
public sealed class SelectableLootWrapper : SelectableItemWrapper, ITimerProvider
{
    readonly IReadableInventory inventory;
    readonly ITimeService timeService;
    readonly InventoryLootHelper lootHelper;
    readonly LocalizationHelper localizationHelper;

    public SelectableLootWrapper(
        ILootInstance loot, IReadableInventory inventory, ITimeService timeService, InventoryLootHelper lootHelper, LocalizationHelper localizationHelper)
    {
        LootInstance = loot;
        (this.inventory, this.timeService, this.lootHelper, this.localizationHelper) = (inventory, timeService, lootHelper, localizationHelper);
        timeService.TimeChanged += Tick;
    }

    public ILootInstance LootInstance { get; }
    public WeakAssetReference HighResAsset => LootInstance.ComplexAssetPath;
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
    protected override string ButtonKind => "Loot";

    public float GetRemainingTime() => lootHelper.GetTimerRemainingSeconds(LootInstance);
    public string GetCurrentTimerValue(bool andShorten) => localizationHelper.FormatForText(GetRemainingTime(), andShorten);

    public override void FlagAsOld() => LootInstance.FlagAsOld();
    public override void Cleanup() => timeService.TimeChanged -= Tick;

    protected override object? Answer(Type type) => type == typeof(double) ? (double)GetRemainingTime() : null;

    void Tick(DateTime now) => ReportChange();
}

public sealed class SelectableCrystalWrapperFactory : Factory<ILootInstance, SelectableLootWrapper>;
