/*
 * Builds the inventory of a new player from the starting profile and plays through what happens
 * next: battles, level-ups, upgrades and an encounter. The constructor loads the constants,
 * creates and equips the profile's heroes and aliens, and finally turns the equipped hero into a
 * recipe. The tests change the aliens through the inventory and compare stats from before and
 * after, which StatsOf reduces to plain numbers. They state relations, such as "has grown", where
 * a change of the game's balance may alter the numbers.
 */
using Vell.Game.WorldMap;

namespace Vell.Tests.Model;

/// <summary>Checks a new player's progress with the game's real settings, without relying on their exact numbers.</summary>
public sealed class NewPlayerTests : IDisposable
{
    readonly TestWorld test = new();
    readonly GameConstantsScriptable constants;
    readonly Inventory inventory;
    readonly AlienStats.Factory alienStats;
    readonly CharacterInstanceRecipe hero;

    public NewPlayerTests()
    {
        // Everything below shares these constants, so prices, limits and stats come from the same
        // settings.
        constants = test.World.Resources.Load<GameConstantsScriptable>("GameConstants");
        (inventory, alienStats) = (new(constants), new(constants));
        // As a release build, the database leaves out drafts, so the starting profile may only
        // refer to items that are in production.
        var database = new VellScriptableDatabase(test.World, new ReleaseBuild());
        var texts = TestTexts.CreateHelper();
        var heroes = new InventoryCharacterCreator(texts, database, inventory, new TestTime());
        var aliens = new InventoryAlienCreator(texts, database, inventory);

        var profile = test.World.Resources.Load<StartingProfileScriptable>("ScriptableObjects/Inventory/StartingInventoryProfile");
        foreach (var template in profile.Characters)
        {
            string id = heroes.GenerateUniqueCharacterInstanceID();
            Assert.True(heroes.TryCreateCharacterInstance(
                out var newHero, template.CharacterBase!.BaseID, id, template.StarTier, template.Level, xp: 0, boostLevels: null, energy: null));
            inventory.AddCharacter(newHero, isNew: false);
            // Each hero goes into slot 0, so the last one in the profile ends up equipped.
            inventory.EquipCharacter(0, id);
        }
        for (int i = 0; i < profile.AlienLoadout.Count; i++)
        {
            var template = profile.AlienLoadout[i];
            string id = aliens.GenerateUniqueAlienInstanceID();
            Assert.True(aliens.TryCreateAlienInstance(
                out var newAlien, template.AlienBase.BaseID, template.ArchetypeId, id, template.StarTier, template.Level, xp: 0));
            inventory.AddAlien(newAlien, isNew: false);
            // The position in the profile's load-out is also the slot number, so the order of the
            // profile is kept.
            inventory.EquipAlien(i, id);
        }
        inventory.SetCurrency(CurrencyType.BasicCurrency, profile.BasicCurrency);
        // Has to come after the loops, because it reads the hero that was equipped there. The
        // energy service is null, which works only as long as creating a recipe doesn't use it.
        hero = new CharacterInstanceRecipe.FactoryFromInventoryCharacter(new(constants), energyMeterService: null!).Create(inventory.GetEquippedCharacters()[0]);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_coins_of_ten_battles_bring_a_new_players_alien_to_its_maximum_level()
    {
        var alien = inventory.GetEquipedAliens()[0];
        Assert.Matches("^alien-[0-9A-Z]{8}$", alien.ItemInformation.InstanceID);
        // The stats without the hero are the baseline for both comparisons: the hero has to raise
        // every one of them, and so do the levels gained below.
        var stats = StatsOf(alien, hero: null);
        AssertGrown(stats, StatsOf(alien, hero));

        int battles = 0;
        var costs = new List<int>();
        // Reads the level anew in each round, because SetAlienLevel changes it at the end of the
        // loop.
        while (alien.Progress.Level.Current is var level && level < constants.GetMaxAlienLevel(alien.Progress.StarTier.Current))
        {
            // The price depends on the level that the alien leaves, not on the one it reaches.
            int cost = constants.EconomyScriptable.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency);
            // Fights opponents of the alien's own level until the next level is affordable.
            for (; !inventory.IsCurrencySufficient(CurrencyType.BasicCurrency, cost); battles++)
                AddCoins(constants.EconomyScriptable.GetBasicCurrencyGainForBattle(level));
            // Coins beyond the price stay in the inventory and count towards the next level, as do
            // the player's starting coins.
            AddCoins(-cost);
            costs.Add(cost);
            inventory.SetAlienLevel(alien.ItemInformation.InstanceID, level + 1);
        }

        // Sorting changes nothing, so no level is cheaper than the one before.
        Assert.Equal(costs.Order(), costs);
        // At least one battle is needed: the starting coins alone must not pay for all levels.
        Assert.InRange(battles, 1, 10);
        AssertGrown(stats, StatsOf(alien, hero: null));
    }

    [Fact]
    public void Stars_and_levels_raise_an_aliens_stats_and_the_difficulty_of_its_team()
    {
        var alien = inventory.GetEquipedAliens()[0];
        var difficulty = new TeamDifficultyHelper(inventory, new(constants));
        // Both values are calculated before the upgrade. The helper reads the same inventory, so
        // asking it again later takes the changes into account.
        var (stats, difficultyBefore) = (StatsOf(alien, hero: null), difficulty.CalculatePlayersApproximateCurrentLoadoutDifficulty());
        const int MostStars = 5;
        inventory.UpgradeAlien(alien.ItemInformation.InstanceID, MostStars);
        // The maximum level depends on the stars, so it is looked up for the new number of stars.
        inventory.SetAlienLevel(alien.ItemInformation.InstanceID, constants.GetMaxAlienLevel(MostStars));
        AssertGrown(stats, StatsOf(alien, hero: null));
        Assert.True(difficulty.CalculatePlayersApproximateCurrentLoadoutDifficulty() > difficultyBefore);
    }

    [Fact]
    public void An_encounter_without_opponents_uses_the_players_own_team_and_default_settings()
    {
        var encounter = new EncounterFactoryDefault(
            test.World, inventory, new(test.World), new(new(new(constants), energyMeterService: null!), constants), new(alienStats), constants,
            new(inventory, new(constants))).Create(environment: null, encounterScripting: null, rewardsFixed: null, rewardsLottery: null);
        // Must not change the opponent's team.
        encounter.LeftTeam.Aliens.RemoveAt(0);
        Assert.Equal(inventory.GetAliensLoadOutInstanceIds(), encounter.RightTeam.Aliens.Select(alien => alien.InstanceID));
        // The opponents' aliens are strengthened by the hero too, as the player's are.
        Assert.Equal(StatsOf(inventory.GetEquipedAliens()[0], hero), Totals(encounter.RightTeam.Aliens[0].Stats));
        Assert.Equal("default", encounter.EncounterEnvironment!.BaseID);
        Assert.Same(constants.EconomyScriptable.FallbackFixedReward, encounter.FixedRewards);
        Assert.Equal(GameMode.AdHoc, encounter.EncounterSource.GameMode);
        Assert.Equal(1, encounter.RightTeam.HighestLevel);
    }

    void AddCoins(int coins) => inventory.SetCurrency(CurrencyType.BasicCurrency, inventory.GetCurrency(CurrencyType.BasicCurrency) + coins);

    /// <summary>
    /// Compares the stats pair by pair in the order of the lists, so both must come from Totals. An
    /// equal value fails as well.
    /// </summary>
    static void AssertGrown(List<int> statsBefore, List<int> statsAfter) =>
        Assert.All(statsBefore.Zip(statsAfter), stat => Assert.True(stat.Second > stat.First));

    /// <summary>
    /// Without a hero, the result contains only what the alien itself contributes.
    /// </summary>
    List<int> StatsOf(IInventoryAlienInstance alien, CharacterInstanceRecipe? hero) =>
        Totals(new AlienInstanceRecipe.FactoryFromInventoryAlien(alienStats).Create(alien, hero).Stats);

    /// <summary>
    /// Copies the numbers into a new list, so a result from before an upgrade keeps its old values.
    /// </summary>
    static List<int> Totals(AlienStats stats) => [.. stats.TorkStatDictionary.Values.Select(stat => stat.TotalStatValue)];

    sealed record ReleaseBuild : IReleaseBuildService
    {
        public bool IsReleaseBuild => true;
    }
}
