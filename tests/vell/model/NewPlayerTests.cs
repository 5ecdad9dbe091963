using Vell.Game.WorldMap;

namespace Vell.Tests.Model;

/// <summary>A new player's way with the game's real settings. The numbers are worked out by hand and change with them.</summary>
public sealed class NewPlayerTests : IDisposable
{
    readonly TestWorld test = new();
    readonly GameConstantsScriptable constants;
    readonly Inventory inventory;
    readonly AlienStats.Factory alienStats;
    readonly CharacterInstanceRecipe hero;

    public NewPlayerTests()
    {
        constants = test.World.Resources.Load<GameConstantsScriptable>("GameConstants");
        (inventory, alienStats) = (new(constants), new(constants));
        var database = new VellScriptableDatabase(test.World, new PlayersBuild());
        var texts = TestTexts.Helper();
        var heroes = new InventoryCharacterCreator(texts, database, inventory, new TestTime());
        var aliens = new InventoryAlienCreator(texts, database, inventory);

        var profile = test.World.Resources.Load<StartingProfileScriptable>("ScriptableObjects/Inventory/StartingInventoryProfile");
        foreach (var each in profile.Characters)
        {
            string id = heroes.GenerateUniqueCharacterInstanceID();
            Assert.True(heroes.TryCreateCharacterInstance(
                out var made, each.CharacterBase!.BaseID, id, each.StarTier, each.Level, 0, null, null));
            inventory.AddCharacter(made, isNew: false);
            inventory.EquipCharacter(0, id);
        }
        for (int i = 0; i < profile.AlienLoadout.Count; i++)
        {
            var each = profile.AlienLoadout[i];
            string id = aliens.GenerateUniqueAlienInstanceID();
            Assert.True(aliens.TryCreateAlienInstance(
                out var made, each.AlienBase.BaseID, each.ArchetypeId, id, each.StarTier, each.Level, 0));
            inventory.AddAlien(made, isNew: false);
            inventory.EquipAlien(i, id);
        }
        inventory.SetCurrency(CurrencyType.BasicCurrency, profile.BasicCurrency);
        hero = new CharacterInstanceRecipe.FactoryFromInventoryCharacter(new(constants), null!).Create(inventory.GetEquippedCharacters()[0]);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_first_alien_grows_to_its_cap()
    {
        var alien = inventory.GetEquipedAliens()[0];
        Assert.Matches("^alien-[0-9A-Z]{8}$", alien.ItemInformation.InstanceID);
        Assert.Equal([91, 133, 143, 1065], StatsOf(alien, null));
        Assert.Equal([92, 135, 145, 1086], StatsOf(alien, hero));    // the hero's 4 of each add 2 %

        int battles = 0;
        var costs = new List<int>();
        while (alien.Progress.Level.Current is var level && level < constants.GetMaxAlienLevel(alien.Progress.StarTier.Current))
        {
            int cost = constants.EconomyScriptable.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency);
            for (; !inventory.IsCurrencySufficient(CurrencyType.BasicCurrency, cost); battles++)
                Gain(constants.EconomyScriptable.GetBasicCurrencyGainForBattle(level));
            Gain(-cost);
            costs.Add(cost);
            inventory.SetAlienLevel(alien.ItemInformation.InstanceID, level + 1);
        }

        Assert.Equal([25, 55, 75, 85], costs);
        Assert.Equal((3, 14), (battles, inventory.GetCurrency(CurrencyType.BasicCurrency)));
        Assert.Equal([96, 138, 154, 1117], StatsOf(alien, null));
    }

    [Fact]
    public void Stars_lead_to_the_highest_level_of_all()
    {
        var alien = inventory.GetEquipedAliens()[0];
        inventory.UpgradeAlien(alien.ItemInformation.InstanceID, 5);
        inventory.SetAlienLevel(alien.ItemInformation.InstanceID, constants.GetMaxAlienLevel(5));
        Assert.Equal([172, 248, 292, 2015], StatsOf(alien, null));

        // Points: smart 7 + 25, speed 11 + 39, strength 12 + 52, health 10 + 25.
        var difficulty = new TeamDifficultyHelper(inventory, new(constants));
        Assert.Equal(11 + 36, difficulty.CalculatePlayersApproximateCurrentLoadoutDifficulty());
    }

    [Fact]
    public void The_team_can_fight_itself()
    {
        var encounter = new EncounterFactoryDefault(
            test.World, inventory, new(test.World), new(new(new(constants), null!), constants), new(alienStats), constants,
            new(inventory, new(constants))).Create(null, null, null, null);
        encounter.LeftTeam.Aliens.RemoveAt(0);
        Assert.Equal(inventory.GetAliensLoadOutInstanceIds(), encounter.RightTeam.Aliens.Select(alien => alien.InstanceID));
        Assert.Equal([92, 135, 145, 1086], encounter.RightTeam.Aliens[0].Stats.TorkStatDictionary.Values.Select(stat => stat.TotalStatValue));
        Assert.Equal("default", encounter.EncounterEnvironment!.BaseID);
        Assert.Same(constants.EconomyScriptable.FallbackFixedReward, encounter.FixedRewards);
        Assert.Equal((GameMode.AdHoc, 1), (encounter.EncounterSource.GameMode, encounter.RightTeam.HighestLevel));
    }

    void Gain(int coins) => inventory.SetCurrency(CurrencyType.BasicCurrency, inventory.GetCurrency(CurrencyType.BasicCurrency) + coins);

    IEnumerable<int> StatsOf(IInventoryAlienInstance alien, CharacterInstanceRecipe? hero) =>
        new AlienInstanceRecipe.FactoryFromInventoryAlien(alienStats).Create(alien, hero).Stats.TorkStatDictionary.Values
            .Select(stat => stat.TotalStatValue);

    sealed record PlayersBuild : IReleaseBuildService
    {
        public bool IsReleaseBuild => true;
    }
}
