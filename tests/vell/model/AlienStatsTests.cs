/*
 * Checks how an alien's smart stat is computed from the balance constants, its own points and
 * growth, and the hero's bonus, and how the difficulty of a team follows from the points of its
 * aliens. Both tests use the same alien and vary its level, so a change to its starting points or
 * growth can shift the expected values of both.
 */
using static Vell.Game.Model.StatTypeGrowthDescriptors;

namespace Vell.Tests.Model;

public sealed class AlienStatsTests
{
    readonly GameConstantsScriptable constants = new()
    {
        StatBalanceScriptable = new()
        {
            alienStatsStartingTile = new() { foundationSmartValue = 20, foundationSmartValuePerTier = 4, pointSmartValue = 10 },
            alienStatsGrowth = new() { growthSmartValue = 2.6f },
            characterStatsStartingTile = new() { pointSmartValue = 1 },
        },
    };

    // This alien gains one point of smart at every level.
    readonly AlienBaseScriptable alien = new()
    {
        _statPointBreakdown = new() { StartingSmartPoints = 3, StartingSpeedPoints = 4, StartingStrengthPoints = 5, StartingHealthPoints = 10 },
        _growthDescriptors = new() { SmartDescriptor = Primary },
        statGrowthBreakdown = new()
        {
            TileStatGrowthPattern = new() { TypeGrowthPatterns = [new() { GrowthDescriptors = [Primary] }] },
            TileStatMainGrowthDetails = new() { GrowthDetails = [new() { GrowthPointValue = 1 }] },
            TileStatTierAddativeGrowthProfile = new(),
            HealthStatGrowthPattern = new() { TypeGrowthPatterns = [new() { GrowthDescriptors = [] }] },
            HealthStatMainGrowthDetails = new() { GrowthDetails = [new() { GrowthPointValue = 0 }] },
            HealthStatTierAddativeGrowthProfile = new(),
        },
    };

    /// <summary>
    /// The last row also shows when fractions are dropped. Without the hero the stat is 20 + 4 + 30
    /// + 7.8 = 61.8. A quarter more than that would be 77.25, but 76 is expected: 61 and a quarter
    /// of it, 76.25, rounded down.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, 52)]     // 20 + 3 x 10 + 1 x 2.6 = 52.6, rounded down
    [InlineData(1, 3, 0, 57)]     // 20 + 3 x 10 + 3 x 2.6 = 57.8
    [InlineData(2, 3, 0, 61)]     // + 4 for the second star
    [InlineData(2, 3, 50, 76)]    // a quarter more, because a hero bonus of 200 would double it
    public void The_smart_stat_grows_with_stars_levels_and_the_bonus_of_the_hero(int tier, int level, int heroSmart, int smart)
    {
        var hero = new CharacterInstanceRecipe.FactoryFromBase(new(constants), TestTexts.CreateHelper())
            .Create(new CharacterBaseScriptable { BaseSmartBonus = heroSmart }, starTier: 1, level: 1, boostLevels: []);
        Assert.Equal(smart, new AlienStats.Factory(constants).Create(alien, tier, level, hero).GetStat(AlienStatType.Smart).TotalStatValue);
    }

    [Fact]
    public void The_difficulty_of_a_team_is_that_of_its_strongest_alien()
    {
        var inventory = new Inventory(constants);
        int slot = 0;
        // The stronger alien comes first, so taking the last one would fail. The alien of level 1
        // alone would give 10 / 3 + (3 + 1 + 4 + 5) / 4, in whole numbers 3 + 3 = 6, which also
        // tells the maximum of 8 from an average or a sum.
        foreach (int level in (int[])[8, 1])
        {
            // EquipAlien needs the id that AddAlien returns, so the alien has to be in the
            // inventory before it can take a slot.
            string id = inventory.AddAlien(new(new AlienRepresentation("", "", "", alien), new($"{level}", "", "", level, starTier: 1, xp: 0, isNew: false)), isNew: false);
            inventory.EquipAlien(slot++, id);
        }
        // The alien of level 8. A third of its health points and a quarter of its smart, speed and strength points: 10 / 3 + (3 + 8 + 4 + 5) / 4.
        Assert.Equal(3 + 5, new TeamDifficultyHelper(inventory, new(constants)).CalculatePlayersApproximateCurrentLoadoutDifficulty());
    }
}
