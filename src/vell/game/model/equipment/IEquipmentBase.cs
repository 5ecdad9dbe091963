namespace Vell.Game.Model;

/// <summary>The definition of a piece of equipment, which all owned pieces of this kind share.</summary>
public interface IEquipmentBase : ILocalizedUIItemResource, IUIItemResource
{
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }
    Equipment? Equipment { get; }
    EquipmentType WeaponType { get; }
}
