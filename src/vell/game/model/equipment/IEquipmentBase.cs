namespace Vell.Game.Model;

/// <summary>The definition of a weapon or of a hero's boost.</summary>
public interface IEquipmentBase : ILocalizedUIItemResource, IUIItemResource
{
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }

    /// <summary>Arena only: what the weapon or boost does in a fight.</summary>
    Equipment? Equipment { get; }

    /// <summary>The kind of slot that the weapon or boost fits.</summary>
    EquipmentType WeaponType { get; }
}
