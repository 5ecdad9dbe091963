/*
 * Adapts an alien's base data, with a tier and level given at construction, to the interfaces
 * through which selection screens read an element. No inventory instance stands behind it, so
 * texts without a source are empty and swapping and removal are refused. Only InUse and IsNew can
 * change after construction.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vell.App.Debug;

/// <summary>An alien that nobody owns, in the form that the collection's screens display.</summary>
sealed class GalleryAlien(AlienBaseScriptable alien, int tier, int level) : ISelectableElement, ITierProvider, ILevelProvider, IAlienTypeProvider
{
    /// <summary>
    /// Tier, level and type stay as constructed, so these events drop their handlers instead of
    /// storing them. The same holds for onChange: setting InUse or IsNew notifies nobody, and a
    /// screen has to read them again.
    /// </summary>
    public event Action<int>? OnTierUpdate { add { } remove { } }
    public event Action<int>? OnLevelUpdate { add { } remove { } }
    public event Action<AlienTypeScriptable?>? OnTypeUpdate { add { } remove { } }
    public event Action? onChange { add { } remove { } }

    public string LocalizedName => alien.BaseID;
    public string LocalizedDescription => "";
    public string LocalizedTitle => "";
    public WeakAssetReference LowResAsset => alien.SimpleWeakAsset;
    public string EquipLocalizedID => "";
    public string UnequipLocalizedID => "";
    public string InfoLocalizedID => "";
    public int CurrentTier => tier;
    public int CurrentLevel => level;
    public AlienTypeScriptable? CurrentType => alien.AlienType;
    public string InstanceID => alien.BaseID;
    public bool InUse { get; set; }
    public bool IsSwappable => false;
    public bool IsNew { get; set; }
    public bool IsRemovable => false;
    public Vector2 SpriteHighResOffset => default;
    public float SpriteHighResZoom => 1;

    public FocusButtonOverride? GetMainFocusButtonOverride() => null;
    public bool ValidateSubCategory(IUISlot againstSlot) => true;
    public void FlagAsOld() => IsNew = false;
    public void Cleanup() { }
    /// <summary>
    /// Only the ID counts, and it is the base ID: the same alien at tier 1 and at tier 5 is equal.
    /// A null other yields a null ID, which matches no actual ID.
    /// </summary>
    public bool Equals(ISelectableElement? other) => other?.InstanceID == InstanceID;
    public override bool Equals(object? other) => Equals(other as ISelectableElement);
    /// <summary>
    /// Must use the same ID as Equals, or equal elements could be missed in sets and dictionaries.
    /// </summary>
    public override int GetHashCode() => InstanceID.GetHashCode();

    /// <summary>Provides the alien's data by its type, as every element does.</summary>
    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null) =>
        new BasicActionResponse<AlienBaseScriptable>(alien).TryResolve(out result, optional, identifier);
}
