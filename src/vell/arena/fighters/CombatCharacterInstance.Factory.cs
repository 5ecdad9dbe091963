/*
 * Creates the hero of a fight from a recipe: identity and progress first, then full health,
 * energy, the AI profile and finally the launch options. Energy is read from its source once, so
 * what the hero consumes later changes only this instance.
 */
namespace Vell.Arena;

public sealed partial class CombatCharacterInstance
{
    public sealed class Factory(
        Instantiator instantiator, GameConstantsScriptable constants, BoostDescriptionService boostDescriptionService,
        AIBrains.Factory aibrainFactory)
    {
        public CombatCharacterInstance Create(CombatCharacterInstanceRecipe combatRecipe)
        {
            var recipe = combatRecipe.CharacterRecipe;
            // Made by the instantiator because the hero has injected members, such as the
            // container and the power messenger.
            var character = instantiator.Create<CombatCharacterInstance>();
            (character.InstanceID, character.Representation, character.Progress, character.Stats) =
                (recipe.InstanceID, recipe.Representation, recipe.Progress, recipe.Stats);
            // Copies the maximum as it is now: raising MaxHealth later would not raise the current
            // health.
            character.currentHealth.UpdateValue(character.MaxHealth);
            // Heroes without an identifier are guests: they don't belong to the player and always have full energy.
            character.currentEnergy.UpdateValue(string.IsNullOrEmpty(recipe.InstanceID) ? FullEnergy : recipe.EnergyReadingSource.EnergyReading.EnergyAmount);
            // Heroes without an AI profile of their own, such as guests, get the default one.
            character.Brains = aibrainFactory.Create(combatRecipe.AIProfiles is [var first, ..] ? first : constants.DefaultAIProfile);
            // Has to come after the assignments above, since it reads the hero's Representation
            // and Progress.
            AddLaunchOptions(character);
            return character;
        }

        void AddLaunchOptions(CombatCharacterInstance character)
        {
            var hero = character.Representation;
            // Universal abilities come first in the list, so the index of a hero's own option is
            // its slot plus their number.
            foreach (var ability in constants.CombatConstantsScriptable.UniversalAbilities)
                character.launchOptions.Add(new(boostDescriptionService.DescribeBoost(ability, hero), ability.SimpleWeakAsset));
            // A slot needs both an equipment and a boost. With three equipments and two boost
            // slots, only slots 0 and 1 become options, and the loop never reads past the shorter
            // list.
            int slots = Math.Min(hero.CharacterBase.LaunchOptionEquipments.Count, character.Progress.BoostSlots.Count);
            for (int slot = 0; slot < slots; slot++)
                character.launchOptions.Add(new(boostDescriptionService.DescribeBoost(hero, character.Progress, slot), hero.CharacterBase.LaunchOptionEquipments[slot].SimpleWeakAsset));
        }
    }
}
