/*
 * Presents an owned hero to the collection screens and keeps them informed while the hero changes.
 * Most properties read through to the hero instance, the inventory or the energy service at each
 * access, so only the level price and the list of slots are held here. The constructor subscribes
 * to the hero's level, star and weapon events; each handler passes the change on through the base
 * class, and those for level and stars also raise an event with the new value. Cleanup ends these
 * subscriptions and must be called when the element is no longer needed.
 */
using Kestra.Vantrel.Util;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Online;

namespace Vell.Game.Collection;

/// <summary>A hero that the player owns, as an element of the screens.</summary>
public sealed class SelectableCharacterWrapper : SelectableItemWrapper, ITierProvider, ILevelProvider, IEnergyReadingSource
{
    /// <summary>The fraction by which each point of a hero's stat raises the same stat of the aliens.</summary>
    const float BonusPerStatPoint = .005f;

    readonly Inventory inventory;
    readonly EnergyMeterService energyMeterService;
    readonly EconomyScriptable economy;
    readonly CharacterStats.Factory statsFactory;
    readonly UIWeaponSlotFactory weaponSlots;
    readonly DiscernibleStruct<int> levelCost = new(0);
    /// <summary>
    /// Null until GetWeaponLoadOut is first called, which tells Cleanup whether there are slots to
    /// clean up.
    /// </summary>
    List<IUISlot>? weaponLoadOut;

    public SelectableCharacterWrapper(
        IInventoryCharacterInstance instance, Inventory inventory, EnergyMeterService energyMeterService, GameConstantsScriptable gameConstants,
        CharacterStats.Factory statsFactory, UIWeaponSlotFactory weaponSlots)
    {
        (CharacterInstance, this.inventory, this.energyMeterService) = (instance, inventory, energyMeterService);
        (economy, this.statsFactory, this.weaponSlots) = (gameConstants.EconomyScriptable, statsFactory, weaponSlots);
        // Replaces the initial price of 0. It reads CharacterInstance and economy, so it must
        // follow both assignments.
        UpdateCost();
        Progress.Level.OnValueChanged += ChangeLevel;
        Progress.StarTier.OnValueChanged += ChangeTier;
        instance.CharacterWeaponChanged += ChangeWeapon;
    }

    public event Action<int>? OnTierUpdate;
    public event Action<int>? OnLevelUpdate;

    public IInventoryCharacterInstance CharacterInstance { get; }
    public WeakAssetReference HighResAsset => Base.ComplexWeakAsset;
    public override string LocalizedName => CharacterInstance.Representation.LocalizedName;
    public override string LocalizedDescription => CharacterInstance.Representation.LocalizedDescription;
    public override WeakAssetReference LowResAsset => Base.SimpleWeakAsset;
    public override string EquipLocalizedID => "panel_selection_character_equip";
    public override string UnequipLocalizedID => "panel_selection_character_unequip";
    public override string InfoLocalizedID => "panel_selection_character_info";
    public override int CurrentTier => Progress.StarTier.Current;
    public int CurrentLevel => Progress.Level.Current;
    /// <summary>
    /// Calculated anew at each read, so a reading that was kept does not follow the meter.
    /// </summary>
    public EnergyReading EnergyReading => energyMeterService.CalculateEnergy(CharacterInstance.EnergySetting);
    public override string InstanceID => CharacterInstance.ItemInformation.InstanceID;
    public override bool InUse => inventory.IsCharacterEquipped(InstanceID);
    public override bool IsSwappable => false;
    public override bool IsNew => CharacterInstance.ItemInformation.IsNew.Current;

    /// <summary>The last hero can be neither unequipped nor dismissed.</summary>
    public override bool IsRemovable => inventory.GetNumOwnedCharacters() > 1;
    public override Vector2 SpriteHighResOffset => Base.HighResSpriteOffset;
    public override float SpriteHighResZoom => Base.HighResSpriteZoom;
    public float SpriteDialogueZoom => Base.DialogueSpriteZoom;
    public Vector2 SpriteDialogueOffset => Base.DialogueSpriteOffset;

    /// <summary>The price of the next level, in coins.</summary>
    public IDiscernibleValue<int> LevelCost => levelCost;

    /// <summary>In the order smart, speed, strength, health.</summary>
    public List<int> Stats
    {
        get
        {
            var stats = statsFactory.Create(Base, CurrentTier, CurrentLevel);
            // Enum.GetValues sorts by numeric value, so renumbering CharacterStatType would
            // reorder this list and BonusTexts with it. There, a stat of 40 becomes 40 × .005 =
            // .2, shown as a percentage.
            return [.. Enum.GetValues<CharacterStatType>().Select(stat => stats.GetStat(stat).TotalStatValue)];
        }
    }

    /// <summary>The bonuses, in percent, that the hero's stats give to each alien of the team.</summary>
    public List<string> BonusTexts => Stats.ConvertAll(static stat => Percents.Format(stat * BonusPerStatPoint, sign: "+"));

    ICharacterBase Base => CharacterInstance.Representation.CharacterBase;
    ICharacterProgress Progress => CharacterInstance.Progress;

    /// <summary>The hero's slots for equipment, linked in a ring. <see cref="Cleanup"/> cleans them up, too.</summary>
    public List<IUISlot> GetWeaponLoadOut()
    {
        // Later calls return the same list and slots, so a caller that alters the list alters it
        // for the others and for Cleanup.
        if (weaponLoadOut != null) return weaponLoadOut;
        weaponLoadOut = [.. CharacterInstance.EquippedWeapons.Select(weaponSlots.Create)];
        weaponLoadOut.LinkInRing();
        return weaponLoadOut;
    }

    public override void FlagAsOld() => inventory.FlagCharacterAsOld(InstanceID);

    public override void Cleanup()
    {
        // The publishers hold references to these handlers and would otherwise keep this element
        // alive and notified. Each subscription in the constructor needs its counterpart here.
        Progress.Level.OnValueChanged -= ChangeLevel;
        Progress.StarTier.OnValueChanged -= ChangeTier;
        CharacterInstance.CharacterWeaponChanged -= ChangeWeapon;
        // If the slots were never requested, the loop runs over an empty list instead of creating
        // them just for cleaning up.
        foreach (var slot in weaponLoadOut ?? []) slot.Cleanup();
    }

    /// <summary>Returns the values by which lists of heroes are sorted: the level for <c>int</c>, and the stars.</summary>
    protected override object? ResolveValue(Type type)
    {
        // The type must match exactly; for other types the null makes TryResolve return false.
        if (type == typeof(int)) return CurrentLevel;
        return type == typeof(SelectableStarTier) ? new SelectableStarTier(CurrentTier) : null;
    }

    /// <summary>
    /// The price is updated last, so handlers of onChange and OnLevelUpdate that read LevelCost
    /// still find the price from before the change.
    /// </summary>
    void ChangeLevel()
    {
        ReportChange();
        OnLevelUpdate?.Invoke(CurrentLevel);
        Snitch.Log("SelectableCharacterWrapper: OnLevelChange");
        UpdateCost();
    }

    /// <summary>
    /// Leaves the price alone, because it is looked up by level and not by stars.
    /// </summary>
    void ChangeTier()
    {
        ReportChange();
        OnTierUpdate?.Invoke(CurrentTier);
        Snitch.Log("SelectableCharacterWrapper: OnStarTierChange");
    }

    /// <summary>
    /// Raises only the general change event; the list cached by GetWeaponLoadOut is not rebuilt.
    /// </summary>
    void ChangeWeapon()
    {
        ReportChange();
        Snitch.Log("SelectableCharacterWrapper: OnWeaponChange");
    }

    void UpdateCost() => levelCost.UpdateValue(economy.GetLevelUpgradeCost(CurrentLevel, CurrencyType.BasicCurrency));
}

public sealed class SelectableCharacterWrapperFactory : Factory<IInventoryCharacterInstance, SelectableCharacterWrapper>;
