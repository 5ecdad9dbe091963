using static Vell.Game.Model.StatTypeGrowthDescriptors;

namespace Vell.Tests.Model;

public class AlienGrowthTests
{
    // Smart (primary) grows at every step, speed (secondary) at every second one, and strength (tertiary) never.
    static readonly StatTypeGrowthPattern pattern = new()
    {
        TypeGrowthPatterns = [new() { GrowthDescriptors = [Primary] }, new() { GrowthDescriptors = [Primary, Secondary] }],
    };

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(4, 8, 4)]
    [InlineData(6, 18, 9)]    // the step at level 3 still gives 2 points, only those after it give 5
    [InlineData(8, 32, 18)]
    public void A_growth_band_applies_to_the_levels_after_its_start_level(int level, int primary, int secondary)
    {
        AlienStatGrowthDetail[] bands =
            [new() { LevelStart = 6, GrowthPointValue = 9 }, new() { LevelStart = 3, GrowthPointValue = 5 }, new() { GrowthPointValue = 2 }];
        var points = AlienGrowth.GetGrowthStatDictionary(level, bands, pattern);
        Assert.Equal((primary, secondary, 0), (points[Primary], points[Secondary], points[Tertiary]));
    }

    [Theory]
    [InlineData(1, 9, 9)]
    [InlineData(1, 10, 17)]    // 10 steps + 7
    [InlineData(2, 10, 20)]    // and 3 x 1 for the second star
    [InlineData(7, 10, 41)]    // and 3 x 8, the growth multiplier of the highest tier
    public void A_growth_milestone_adds_its_points_once_and_extra_points_for_further_stars(int tier, int level, int points)
    {
        var profile = new StatGrowthProfile { GrowthDetails = [new() { GrowthPointValue = 1 }] };
        var alien = new AlienBaseScriptable
        {
            _growthDescriptors = new() { SmartDescriptor = Primary },
            statGrowthBreakdown = new()
            {
                TileStatGrowthPattern = pattern,
                TileStatMainGrowthDetails = profile,
                TileStatGenericAddativeGrowthProfiles = [Milestone(7)],
                TileStatTierAddativeGrowthProfile = Milestone(3),
            },
        };
        Assert.Equal(points, AlienGrowth.GetGrowthPoints(level, tier, alien, AlienStatType.Smart, new()));
        Assert.Equal(0, AlienGrowth.GetGrowthPoints(level, tier, alien, AlienStatType.Speed, new()));

        static StatAddativeGrowthProfile Milestone(int points) => new()
        {
            AddativeGrowthDetails =
                [new() { AddativeToLevel = 10, GrowthTypeDescriptors = new() { GrowthDescriptors = [Primary] }, PointsBonus = points }],
        };
    }
}
