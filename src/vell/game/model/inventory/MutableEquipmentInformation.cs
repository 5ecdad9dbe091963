/*
 * Holds the instance id of the weapon's carrier, empty if nobody carries it.
 */
namespace Vell.Game.Model;

public sealed class MutableEquipmentInformation(string owner) : IEquipmentInformation
{
    public string Owner { get; set; } = owner;
}
