namespace Vell.Arena;

/// <summary>The weapons that a hero carries, by slot.</summary>
public readonly record struct CharacterEquipment(IReadOnlyList<EquipmentInstanceRecipe> EquippedWeapons);

/// <summary>The weapons of a hero in a fight.</summary>
public sealed class CombatEquipment
{
    readonly List<CombatEquipmentInstance> equippedWeapons = [];

    public IReadOnlyList<CombatEquipmentInstance> EquippedWeapons => equippedWeapons;

    public sealed class Factory(CombatEquipmentInstance.CombatWeaponInstanceFactory combatEquipmentFactory)
    {
        public CombatEquipment Create(CharacterEquipment characterEquipment)
        {
            var equipment = new CombatEquipment();
            equipment.equippedWeapons.AddRange(characterEquipment.EquippedWeapons.Select(combatEquipmentFactory.Create));
            return equipment;
        }
    }
}
