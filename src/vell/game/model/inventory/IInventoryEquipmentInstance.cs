namespace Vell.Game.Model;

/// <summary>A weapon that the player owns.</summary>
public interface IInventoryEquipmentInstance
{
    IEquipmentRepresentation Representation { get; }
    IEquipmentProgress Progress { get; }
    IInventoryItemInformation ItemInformation { get; }
    IEquipmentInformation WeaponInformation { get; }
}

public interface IEquipmentInformation
{
    /// <summary>The instance id of the hero who carries the weapon. Empty if nobody does.</summary>
    string Owner { get; }
}
