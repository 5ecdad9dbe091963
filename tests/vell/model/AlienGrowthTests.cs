using static Vell.Game.Model.StatTypeGrowthDescriptors;

namespace Vell.Tests.Model;

public class AlienGrowthTests
{
    // A primary stat grows at every step, a secondary one at every second step, and a tertiary one never.
    static readonly StatTypeGrowthPattern pattern = new()
    {
        TypeGrowthPatterns = [new() { GrowthDescriptors = [Primary] }, new() { GrowthDescriptors = [Primary, Secondary] }],
    };

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(4, 8, 4)]      // steps 0 to 3 give 2 points each
    [InlineData(6, 18, 9)]     // + 5 points each for steps 4 and 5
    [InlineData(8, 32, 18)]    // + 5 points for step 6 and 9 for step 7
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
    [InlineData(2, 10, 20)]    // + 3 x 1, the default growth multiplier of two stars
    [InlineData(7, 10, 41)]    // + 3 x 8, that of five stars, the last in the table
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
                TileStatGenericAddativeGrowthProfiles = [CreateMilestone(7)],
                TileStatTierAddativeGrowthProfile = CreateMilestone(3),
            },
        };
        Assert.Equal(points, AlienGrowth.GetGrowthPoints(level, tier, alien, AlienStatType.Smart, balance: new()));
        Assert.Equal(0, AlienGrowth.GetGrowthPoints(level, tier, alien, AlienStatType.Speed, balance: new()));

        static StatAddativeGrowthProfile CreateMilestone(int points) => new()
        {
            AddativeGrowthDetails =
                [new() { AddativeToLevel = 10, GrowthTypeDescriptors = new() { GrowthDescriptors = [Primary] }, PointsBonus = points }],
        };
    }
}
