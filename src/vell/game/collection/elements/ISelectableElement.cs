namespace Vell.Game.Collection;

/// <summary>Something of the player's collection as screens show it.</summary>
public interface ISelectableElement : IVantrelWrapper, IEquatable<ISelectableElement>
{
    string LocalizedName { get; }
    string LocalizedDescription { get; }
    string LocalizedTitle { get; }

    /// <summary>Small art, for buttons and badges.</summary>
    WeakAssetReference LowResAsset { get; }

    /// <summary>Text keys of the buttons that equip, unequip and tell more.</summary>
    string EquipLocalizedID { get; }
    string UnequipLocalizedID { get; }
    string InfoLocalizedID { get; }

    int CurrentTier { get; }

    /// <summary>The id of the owned item: two elements with the same one are equal.</summary>
    string InstanceID { get; }

    /// <summary>What the element shows has changed.</summary>
    event Action? onChange;

    bool InUse { get; }
    bool IsSwappable { get; }
    bool IsNew { get; }
    bool IsRemovable { get; }
    Vector2 SpriteHighResOffset { get; }
    float SpriteHighResZoom { get; }

    void FlagAsOld();

    /// <summary>Null: the element is equipped and unequipped like any other.</summary>
    FocusButtonOverride? GetMainFocusButtonOverride();

    /// <summary>Whether the element fits into the slot.</summary>
    bool ValidateSubCategory(IUISlot againstSlot);

    /// <summary>Stops following the collection.</summary>
    void Cleanup();
}
