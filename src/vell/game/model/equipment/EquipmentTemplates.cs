namespace Vell.Game.Model;

// Not used by the game: all types in this file.

/// <summary>The description of a piece of equipment to create.</summary>
public interface IEquipmentTemplate
{
    IEquipmentBase weaponBase { get; }
    int StarTier { get; }
    int Level { get; }
}

public sealed class WeaponTemplate(IEquipmentBase weaponBase, int starTier, int level) : IEquipmentTemplate
{
    public IEquipmentBase weaponBase => _weaponBase;
    public int StarTier => _starTier;
    public int Level => _level;

    readonly IEquipmentBase _weaponBase = weaponBase;
    readonly int _starTier = starTier;
    readonly int _level = level;
}

/// <summary>A weapon to give to the player, as it is written in content files.</summary>
public sealed class WeaponTemplateSerializable(EquipmentBaseScriptable weaponBase, int starTier, int level) : IEquipmentTemplate
{
    [Authored] EquipmentBaseScriptable _weaponBase = weaponBase;
    [Authored] int _starTier = starTier;
    [Authored] int _level = level;

    WeaponTemplateSerializable() : this(weaponBase: null!, starTier: 1, level: 1) { }

    public IEquipmentBase weaponBase => _weaponBase;
    public int StarTier => _starTier;
    public int Level => _level;
}
