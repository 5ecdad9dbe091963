/*
 * Builds a battle from a quick play config and the player's inventory. Create makes the player's
 * team first, because CreateOpponents falls back to it if the config names no opponent. Otherwise
 * the opposing heroes are made from the config's templates, at a rating that depends on their
 * number. Both ways out of the battle lead to the menu scene, and a missing environment or coin
 * entry is filled in.
 */
namespace Vell.Game.WorldMap;

/// <summary>Creates quick battles outside the map. The strength of the opponents depends on the difficulty rating.</summary>
public sealed class EncounterFactoryQuickPlay(
    World world, IReadableInventory inventory, SceneDatabase sceneDatabase,
    CombatCharacterInstanceRecipe.FactoryFromInventoryCharacter characterRecipeFactoryInventory,
    CombatCharacterInstanceRecipe.FactoryFromCombatTemplate characterRecipeFactoryCombatTemplate,
    AlienInstanceRecipe.FactoryFromInventoryAlien alienRecipeFactoryInventory, AlienInstanceRecipe.FactoryFromBase alienRecipeFactoryBase,
    GameConstantsScriptable gameConstants, TeamDifficultyHelper teamDifficultyHelper)
{
    /// <summary>
    /// Reward and Environment may be null, but ChosenCharacters must be a list, since its Count is
    /// read without a check.
    /// </summary>
    public IEncounterInstance Create(QuickPlayEncounterConfig config)
    {
        var heroes = inventory.CreateTeamCharacters(characterRecipeFactoryInventory);
        var aliens = inventory.CreateTeamAliens(alienRecipeFactoryInventory, heroes, nameInLog: "alien");
        var playerTeam = new EncounterTeam(teamDifficultyHelper.CalculatePlayersApproximateCurrentLoadoutDifficulty(), heroes, aliens);
        var opponents = CreateOpponents(config, playerTeam);
        return new MutableEncounterInstance
        {
            LeftTeam = playerTeam,
            RightTeam = opponents,
            EncounterSource = new EncounterSourceQuickPlay(
                sceneToAdvanceTo: sceneDatabase.Menu, sceneToAbortTo: sceneDatabase.Menu, config.EncounterSlotID, config.OpponentID),
            EncounterEnvironment = config.Environment ?? world.Resources.TryLoad<EnvironmentScriptable>(EncounterFactoryDefault.DefaultEnvironment),
            FixedRewards = CopyRewards(config.Reward),
            LotteryRewards = new LotteryRewards(),
            XPMultiplier = config.ExpMultiplier,
            DifficultyNumber = config.Difficulty,
            EncounterScripting = config.CustomScripting,
            DialogInformation = opponents.Characters.Count == 0 ? default
                : new(heroes.FirstOrDefault()?.CharacterRecipe.Representation.CharacterBase, opponents.Characters[0].CharacterRecipe.Representation.CharacterBase),
        };
    }

    EncounterTeam CreateOpponents(in QuickPlayEncounterConfig config, EncounterTeam playerTeam)
    {
        if (config.ChosenCharacters.Count == 0)
        {
            Snitch.LogError("No enemy character templates in pool. Defaulting to player team as enemy team.");
            // The team takes over the player's difficulty as well, so config.Difficulty has no
            // influence on its strength.
            return new(playerTeam.Difficulty, playerTeam.Characters, playerTeam.Aliens);
        }
        float rating = GetRatingPerOpponent(config.Difficulty, config.ChosenCharacters.Count);
        // Star tier and level are for the aliens only. The heroes are created from the rating
        // itself.
        int starTier = gameConstants.GetTorkStarTierForDifficultyRating(rating), level = gameConstants.GetTorkLevelForDifficultyRating(rating);
        var heroes = config.ChosenCharacters.ConvertAll(template => characterRecipeFactoryCombatTemplate.Create(rating, template));
        // The first entry exists here, because an empty list has already led to the return above.
        var aliens = config.ChosenCharacters[0].AlienLoadoutTemplates
            .ConvertAll(alien => alienRecipeFactoryBase.Create(alien.AlienBase, alien.ArchetypeId, starTier, level));
        // Measured from the finished team, so it can differ from config.Difficulty, which Create
        // stores separately as DifficultyNumber.
        return new(teamDifficultyHelper.CalculateApproximateLoadoutDifficulty(heroes, aliens), heroes, aliens);
    }

    /// <summary>Lowers the rating of each opponent if there are several.</summary>
    float GetRatingPerOpponent(float rating, int opponents)
    {
        float multiplier = gameConstants.DifficultyBalance.TeamDifficultyMultiplierPerAdditionalCharacter;
        // Divides by the multiplier once for each opponent after the first. With a rating of 100
        // and a multiplier of 1.25, two opponents get 80 each and three get 64. A multiplier of
        // zero would make the result infinite and a negative one could flip its sign, so both
        // leave the rating as it is.
        return opponents < 2 || multiplier <= 0 ? rating : rating * MathF.Pow(1 / multiplier, opponents - 1);
    }

    /// <summary>Adds an entry for coins if there is none, because the end of a battle expects one.</summary>
    static FixedRewards CopyRewards(FixedRewards? rewards)
    {
        // The coin entry is added to a new object, because the rewards passed by QuickPlayManager
        // belong to an asset that serves later battles too.
        var copy = new FixedRewards(rewards);
        if (!copy.CurrencyRewards.Exists(static each => each.Type == CurrencyType.BasicCurrency)) copy.CurrencyRewards.Add(new(CurrencyType.BasicCurrency, amount: 0));
        return copy;
    }
}
