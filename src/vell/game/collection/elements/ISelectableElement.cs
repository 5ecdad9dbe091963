namespace Vell.Game.Collection;

/// <summary>An item of the player's collection, as the screens show it.</summary>
public interface ISelectableElement : IVantrelWrapper, IEquatable<ISelectableElement>
{
    string LocalizedName { get; }
    string LocalizedDescription { get; }

    /// <summary>An alien's name with its form, such as "Calm Bolgrum". The same as the name for other elements.</summary>
    string LocalizedTitle { get; }

    /// <summary>Small art, for buttons and badges.</summary>
    WeakAssetReference LowResAsset { get; }

    /// <summary>The text keys of the buttons that equip the element, unequip it and show its details.</summary>
    string EquipLocalizedID { get; }
    string UnequipLocalizedID { get; }
    string InfoLocalizedID { get; }

    int CurrentTier { get; }

    /// <summary>The id of the owned item: two elements with the same one are equal.</summary>
    string InstanceID { get; }

    /// <summary>Raised when the data that the element shows has changed.</summary>
    event Action? onChange;

    bool InUse { get; }

    /// <summary>Whether the element can change places with one in another slot.</summary>
    bool IsSwappable { get; }
    bool IsNew { get; }

    /// <summary>Whether the element can be taken out of its slot.</summary>
    bool IsRemovable { get; }
    Vector2 SpriteHighResOffset { get; }
    float SpriteHighResZoom { get; }

    void FlagAsOld();

    /// <summary>Null if the element is equipped and unequipped like any other.</summary>
    FocusButtonOverride? GetMainFocusButtonOverride();

    /// <summary>Whether the element fits into the slot.</summary>
    bool ValidateSubCategory(IUISlot againstSlot);

    /// <summary>Unsubscribes from the collection's events.</summary>
    void Cleanup();
}
