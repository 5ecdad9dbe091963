namespace Vell.Game.Collection;

/// <summary>An alien of the player.</summary>
public sealed class SelectableAlienWrapper : SelectableItemWrapper, ITierProvider, ILevelProvider, IAlienTypeProvider
{
    readonly Inventory inventory;

    public SelectableAlienWrapper(IInventoryAlienInstance instance, Inventory inventory)
    {
        (AlienInstance, this.inventory) = (instance, inventory);
        Progress.Level.OnValueChanged += ChangeLevel;
        Progress.StarTier.OnValueChanged += ChangeTier;
    }

    public event Action<int>? OnTierUpdate;
    public event Action<int>? OnLevelUpdate;

    /// <summary>Never: an alien keeps its type.</summary>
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
    protected override string ButtonKind => "Alien";

    IAlienBase Base => AlienInstance.Representation.AlienBase;
    IAlienProgress Progress => AlienInstance.Progress;

    public override void FlagAsOld() => inventory.FlagAlienAsOld(InstanceID);

    public override void Cleanup()
    {
        Progress.Level.OnValueChanged -= ChangeLevel;
        Progress.StarTier.OnValueChanged -= ChangeTier;
    }

    protected override object? Answer(Type type)
    {
        if (type == typeof(int)) return CurrentLevel;
        if (type == typeof(SelectableStarTier)) return new SelectableStarTier(CurrentTier);
        return type == typeof(AlienTypeScriptable) ? CurrentType : null;
    }

    void ChangeLevel()
    {
        ReportChange();
        OnLevelUpdate?.Invoke(CurrentLevel);
    }

    void ChangeTier()
    {
        ReportChange();
        OnTierUpdate?.Invoke(CurrentTier);
    }
}

public sealed class SelectableAlienWrapperFactory : Factory<IInventoryAlienInstance, SelectableAlienWrapper>;
