namespace Vell.Game.Model;

/// <summary>What a piece of battle gear is before anybody owns it.</summary>
public interface IEquipmentBase : ILocalizedUIItemResource, IUIItemResource
{
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }
    Equipment? Equipment { get; }
    EquipmentType WeaponType { get; }
}
