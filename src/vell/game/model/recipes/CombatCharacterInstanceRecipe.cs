namespace Vell.Game.Model;

/// <summary>A hero with the AI settings that the computer needs to play it.</summary>
public sealed class CombatCharacterInstanceRecipe(CharacterInstanceRecipe characterRecipe, IAIProfile[]? aiProfiles, AiSwapInfo? swapLogic)
{
    public CharacterInstanceRecipe CharacterRecipe { get; set; } = characterRecipe;
    public IAIProfile[]? AIProfiles { get; set; } = aiProfiles;
    public AiSwapInfo? SwapLogic { get; set; } = swapLogic;

    public sealed class FactoryFromCombatTemplate(
        CharacterInstanceRecipe.FactoryFromBase characterRecipeFactoryBase, GameConstantsScriptable gameConstants)
    {
        /// <summary>The difficulty rating raises the levels and the star tier of the template.</summary>
        public CombatCharacterInstanceRecipe Create(float difficultyRating, ICombatInstanceTemplate combatInstanceTemplate)
        {
            var hero = combatInstanceTemplate.Character;
            int level = hero.Level + gameConstants.GetCharacterLevelForDifficultyRating(difficultyRating);
            int starTier = hero.StarTier + gameConstants.GetCharacterStarTierForDifficultyRating(difficultyRating);
            var recipe = characterRecipeFactoryBase.Create(
                hero.CharacterBase!, Math.Clamp(starTier, 1, gameConstants.MaxCharacterStarTier),
                Math.Clamp(level, 1, gameConstants.MaxCharacterLevel), GetBoostLevels(difficultyRating, hero.BoostLevels));
            var profiles = combatInstanceTemplate.AIProfiles is { Length: > 0 } customProfiles ? customProfiles : [gameConstants.DefaultAIProfile];
            return new(recipe, profiles, combatInstanceTemplate.AiSwapInfo);
        }

        /// <summary>Slots beyond the list start at its last level.</summary>
        int[]? GetBoostLevels(float difficultyRating, List<int>? boostLevels)
        {
            if (boostLevels == null) return null;
            var levels = new int[MutableInventoryCharacterInstance.kNumBoostSlots];
            for (int slot = 0; slot < levels.Length; slot++)
            {
                levels[slot] = boostLevels[Math.Min(slot, boostLevels.Count - 1)]
                    + gameConstants.GetBoostLevelForDifficultyRating(difficultyRating, slot);
            }
            return levels;
        }
    }

    /// <summary>Creates heroes that the player owns. Their AI settings are for battles in which the computer plays the same team.</summary>
    public sealed class FactoryFromInventoryCharacter(
        CharacterInstanceRecipe.FactoryFromInventoryCharacter characterRecipeFactoryInventory, GameConstantsScriptable gameConstants)
    {
        public CombatCharacterInstanceRecipe Create(IInventoryCharacterInstance inventoryCharacter) =>
            new(characterRecipeFactoryInventory.Create(inventoryCharacter), [gameConstants.DefaultAIProfile], swapLogic: null);
    }

    /// <summary>Creates heroes that fight for the player without being owned. They need no AI settings.</summary>
    public sealed class FactoryFromPlayerGuestCharacter(CharacterInstanceRecipe.FactoryFromBase characterRecipeFactoryBase)
    {
        public CombatCharacterInstanceRecipe Create(ICharacterBaseTierLevel charBaseTierLevel) => new(
            characterRecipeFactoryBase.Create(
                charBaseTierLevel.CharacterBase!, charBaseTierLevel.StarTier, charBaseTierLevel.Level, charBaseTierLevel.BoostLevels),
            aiProfiles: null, swapLogic: null);
    }
}
