namespace Vell.Game.Model;

/// <summary>The kinds of slots of a hero, and of the equipment that fits them.</summary>
public enum EquipmentType
{
    /// <summary>A boost.</summary>
    launch,
    ability,
    weapon,
    passive,
    ultimate,

    /// <summary>A slot whose content can't be changed.</summary>
    permanent,

    /// <summary>A slot that the hero can't use, because it has too few stars.</summary>
    disabled,

    /// <summary>A slot for equipment of any kind.</summary>
    any,
}
