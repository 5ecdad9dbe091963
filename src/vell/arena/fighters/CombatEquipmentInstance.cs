/*
 * Pairs a weapon's representation with its progress for a fight; the nested factory takes both
 * from a recipe, or builds the default weapon at tier 1 and level 1, with no representation if the
 * constants name none.
 */
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A weapon in a fight.</summary>
public sealed class CombatEquipmentInstance(IEquipmentRepresentation? representation, IEquipmentProgress progress) : IEquipmentInfo
{
    /// <summary>Null for bare hands.</summary>
    public IEquipmentRepresentation? Representation => representation;
    public IEquipmentProgress Progress => progress;

    public sealed class CombatWeaponInstanceFactory(GameConstantsScriptable gameConstants, EquipmentInstanceRecipe.FactoryFromBase recipes)
    {
        /// <summary>
        /// Passes on the progress object that the recipe returns, without copying it.
        /// </summary>
        public CombatEquipmentInstance Create(EquipmentInstanceRecipe recipe) => new(recipe.Representation, recipe.Progress);

        /// <summary>Creates the default weapon, for heroes who have none.</summary>
        public CombatEquipmentInstance Create() => gameConstants.EconomyScriptable.DefaultCombatWeapon is { } weapon
            ? Create(recipes.Create(weapon, starTier: 1, level: 1))
            : new(representation: null, new EquipmentProgress(starTier: 1, level: 1, xp: 0));
    }
}
