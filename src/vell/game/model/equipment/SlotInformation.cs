namespace Vell.Game.Model;

// Not used by the game: all types in this file.

public interface ITorkSlotInformation
{
    IAlienTemplate AlienTemplate { get; }
}

/// <summary>The alien in a slot of a team that is defined in content files.</summary>
public sealed class TorkSlotInformation : ITorkSlotInformation
{
    [Authored] internal AlienTemplateSerializable alienTemplate = null!;

    public IAlienTemplate AlienTemplate => alienTemplate;
}

public interface IEquipmentSlotInformation
{
    IEquipmentTemplate EquipmentTemplate { get; }
    EquipmentType EquipmentType { get; }
}

/// <summary>The equipment in a slot of a team that is defined in content files.</summary>
public sealed class EquipmentSlotInformation : IEquipmentSlotInformation
{
    [Authored] internal WeaponTemplateSerializable equipmentTemplate = null!;

    public IEquipmentTemplate EquipmentTemplate => equipmentTemplate;
    [Authored] public EquipmentType EquipmentType { get; init; } = EquipmentType.weapon;
}
