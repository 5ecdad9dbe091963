using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Collection;

/// <summary>Base class of the player's items as elements of the collection screens. Two elements for the same item are equal.</summary>
public abstract class SelectableItemWrapper : ISelectableElement
{
    public event Action? onChange;

    public abstract string LocalizedName { get; }
    public abstract string LocalizedDescription { get; }
    public virtual string LocalizedTitle => LocalizedName;
    public abstract WeakAssetReference LowResAsset { get; }
    public abstract string EquipLocalizedID { get; }
    public abstract string UnequipLocalizedID { get; }
    public abstract string InfoLocalizedID { get; }
    public abstract int CurrentTier { get; }
    public abstract string InstanceID { get; }
    public abstract bool InUse { get; }
    public abstract bool IsSwappable { get; }
    public abstract bool IsNew { get; }
    public abstract bool IsRemovable { get; }

    // Only read for heroes, which override both.
    public virtual Vector2 SpriteHighResOffset => default;
    public virtual float SpriteHighResZoom => 0;

    public virtual FocusButtonOverride? GetMainFocusButtonOverride() => null;
    public virtual bool ValidateSubCategory(IUISlot againstSlot) => true;
    public abstract void FlagAsOld();
    public abstract void Cleanup();

    /// <summary>Never throws. Ignores the identifier, because an element has at most one value of each type.</summary>
    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        if (ResolveValue(typeof(T)) is T value)
        {
            result = value;
            return true;
        }
        result = default;
        return false;
    }

    public bool Equals(ISelectableElement? other) => other != null && other.InstanceID == InstanceID;
    public override bool Equals(object? obj) => Equals(obj as ISelectableElement);
    public override int GetHashCode() => InstanceID.GetHashCode();

    /// <summary>Returns the value that the element has for a type, or null. Sorted lists get their sorting keys in this way.</summary>
    protected abstract object? ResolveValue(Type type);

    protected void ReportChange() => onChange?.Invoke();
}
