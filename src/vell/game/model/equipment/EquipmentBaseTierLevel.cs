namespace Vell.Game.Model;

// Not used by the game: all types in this file.

public interface IEquipmentBaseTierLevel
{
    IEquipmentBase EquipmentBase { get; }
    int StarTier { get; }
    int Level { get; }
}

/// <summary>A piece of equipment at a star tier and level.</summary>
public sealed class EquipmentBaseTierLevel(EquipmentBaseScriptable equipmentBase, int starTier, int level) : IEquipmentBaseTierLevel
{
    public EquipmentBaseScriptable EquipmentBase = equipmentBase;
    public int StarTier = starTier;
    public int Level = level;

    public EquipmentBaseTierLevel() : this(equipmentBase: null!, starTier: 1, level: 1) { }

    IEquipmentBase IEquipmentBaseTierLevel.EquipmentBase => EquipmentBase;
    int IEquipmentBaseTierLevel.StarTier => StarTier;
    int IEquipmentBaseTierLevel.Level => Level;
}
