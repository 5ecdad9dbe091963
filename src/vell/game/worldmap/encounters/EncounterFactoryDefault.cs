/*
 * Builds a battle that needs no opponent data, because both sides are made from the player's
 * current loadout. Create prepares the heroes, then the aliens, and puts both into two teams of
 * equal difficulty. Whatever the caller leaves out falls back to a default environment or to the
 * economy settings, and both following scenes are the menu.
 */
namespace Vell.Game.WorldMap;

/// <summary>Creates the battle that is fought if no other is pending: the player's team against itself.</summary>
public sealed class EncounterFactoryDefault(
    World world, IReadableInventory inventory, SceneDatabase sceneDatabase,
    CombatCharacterInstanceRecipe.FactoryFromInventoryCharacter characterRecipeFactoryInventory,
    AlienInstanceRecipe.FactoryFromInventoryAlien alienRecipeFactoryInventory, GameConstantsScriptable gameConstants,
    TeamDifficultyHelper difficultyHelper)
{
    internal const string DefaultEnvironment = "ScriptableObjects/Environments/EnvironmentDefault";

    /// <summary>All arguments may be null. Missing rewards are taken from the economy settings.</summary>
    public MutableEncounterInstance Create(
        IEncounterEnvironment? environment, IEncounterScripting? encounterScripting, FixedRewardsScriptable? rewardsFixed,
        LotteryRewardsScriptable? rewardsLottery)
    {
        // The heroes have to exist first, since the leader among them affects the stats of the
        // aliens.
        var characters = inventory.CreateTeamCharacters(characterRecipeFactoryInventory);
        var aliens = inventory.CreateTeamAliens(alienRecipeFactoryInventory, characters);
        float difficulty = difficultyHelper.CalculatePlayersApproximateCurrentLoadoutDifficulty();
        // Each EncounterTeam copies the lists but not the recipes, so a change to a recipe shows
        // on both sides.
        return new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: sceneDatabase.Menu, sceneToAbortTo: sceneDatabase.Menu),
            LeftTeam = new(difficulty, characters, aliens),
            RightTeam = new(difficulty, characters, aliens),
            EncounterEnvironment = environment ?? world.Resources.TryLoad<EnvironmentScriptable>(DefaultEnvironment),
            FixedRewards = rewardsFixed ?? gameConstants.EconomyScriptable.FallbackFixedReward,
            LotteryRewards = rewardsLottery ?? gameConstants.EconomyScriptable.FallbackLotteryReward,
            EncounterScripting = encounterScripting,
        };
    }
}
