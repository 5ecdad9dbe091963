namespace Vell.Game.Model;

/// <summary>The kind of slot that a piece of equipment fits.</summary>
public enum EquipmentType
{
    launch,
    ability,
    weapon,
    passive,
    ultimate,
    permanent,
    disabled,
    any,
}
