namespace Vell.Game.Model;

public interface IEquipmentRepresentation
{
    string LocalizedName { get; }
    string LocalizedDescription { get; }
    IEquipmentBase EquipmentBase { get; }
}

/// <summary>A piece of equipment with its texts in the player's language.</summary>
public sealed class EquipmentRepresentation(string localizedName, string localizedDescription, IEquipmentBase equipmentBase)
    : IEquipmentRepresentation
{
    public string LocalizedName => localizedName;
    public string LocalizedDescription => localizedDescription;
    public IEquipmentBase EquipmentBase => equipmentBase;
}
