/*
 * Bundles the progress and texts of a piece of equipment for a battle. FactoryFromBase looks the
 * texts up and starts with no experience, while FactoryFromInventoryWeapon passes on what an owned
 * piece provides. Unlike the recipes of heroes and aliens, this one carries no calculated stats.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Model;

/// <summary>Everything that a battle needs to know about a piece of equipment.</summary>
public sealed class EquipmentInstanceRecipe
{
    /// <summary>
    /// Stays empty after FactoryFromBase, since of the two factories only the one for the inventory
    /// sets it.
    /// </summary>
    public string InstanceID { get; set; } = "";
    public required IEquipmentProgress Progress { get; set; }
    public required IEquipmentRepresentation Representation { get; set; }

    public sealed class FactoryFromBase(LocalizationHelper localizationHelper)
    {
        public EquipmentInstanceRecipe Create(IEquipmentBase weaponBase, int starTier, int level) => new()
        {
            Representation = new EquipmentRepresentation(
                localizationHelper.GetName(weaponBase), localizationHelper.GetDescription(weaponBase), weaponBase),
            Progress = new EquipmentProgress(starTier, level, xp: 0),
        };
    }

    public sealed class FactoryFromInventoryWeapon
    {
        public EquipmentInstanceRecipe Create(IInventoryEquipmentInstance inventoryWeapon) => new()
        {
            InstanceID = inventoryWeapon.ItemInformation.InstanceID,
            Representation = inventoryWeapon.Representation,
            Progress = inventoryWeapon.Progress,
        };
    }
}
