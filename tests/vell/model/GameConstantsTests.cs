namespace Vell.Tests.Model;

public class GameConstantsTests
{
    [Theory]
    [InlineData(0, 5)]     // as with one star
    [InlineData(1, 5)]
    [InlineData(4, 30)]
    [InlineData(9, 40)]    // as with five stars
    public void The_maximum_level_of_an_alien_depends_on_its_stars(int tier, int level) => Assert.Equal(level, new GameConstantsScriptable().GetMaxAlienLevel(tier));

    /// <summary>
    /// Each curve returns the rating itself. The stars of aliens are then rounded to the nearest whole number, from a half to the even one.
    /// Everything else is rounded down.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1, 1, 1)]
    [InlineData(2.5, 2, 2, 2, 2)]
    [InlineData(3.5, 3, 3, 4, 3)]
    [InlineData(90, 5, 90, 5, 40)]
    public void A_difficulty_rating_becomes_star_tiers_and_levels_within_their_limits(float rating, int heroTier, int heroLevel, int alienTier, int alienLevel)
    {
        var constants = CreateWithCurves(Curve.Line(0, 0, 100, 100));
        Assert.Equal(heroTier, constants.GetCharacterStarTierForDifficultyRating(rating));
        Assert.Equal(heroLevel, constants.GetCharacterLevelForDifficultyRating(rating));
        Assert.Equal(alienTier, constants.GetTorkStarTierForDifficultyRating(rating));
        Assert.Equal(alienLevel, constants.GetTorkLevelForDifficultyRating(rating));
        // The only boost curve applies to all slots.
        Assert.Equal(heroLevel, constants.GetBoostLevelForDifficultyRating(rating, slot: 7));
    }

    [Fact]
    public void Without_difficulty_curves_boosts_stay_at_level_zero() =>
        Assert.Equal(0, new GameConstantsScriptable { DifficultyBalance = new() }.GetBoostLevelForDifficultyRating(30, slot: 0));

    /// <summary>By default, the number is up to 10 lower or 11 higher. Here the variance is 2 higher.</summary>
    [Theory]
    [InlineData(0, 8)]      // 20 - 12
    [InlineData(1, 33)]     // 20 + 13
    public void The_number_of_matches_varies_randomly_around_its_curve(float draw, int matches)
    {
        using var test = new TestWorld();
        test.World.Random.SetNextDraws(draw);
        Assert.Equal(matches, CreateWithCurves(Curve.Line(0, 0, 100, 100)).GetBaseMatchAmount(20, additionalMatchCountVariance: 2));
    }

    [Fact]
    public void A_hero_level_can_be_converted_back_to_its_difficulty_rating() =>
        Assert.Equal(30, CreateWithCurves(Curve.Line(0, 0, 100, 10)).GetDifficultyRatingForCharacterLevel(3), 1f);

    [Theory]
    [InlineData(1, 0, 100)]
    [InlineData(3, 3, 150)]    // 25 health for each further star
    [InlineData(6, 8, 225)]    // the multiplier of five stars, the last in the table
    public void Stars_raise_the_base_health_and_the_growth_multiplier(int tier, int multiplier, int health)
    {
        var balance = new StatBalanceScriptable();
        Assert.Equal(multiplier, balance.GetTierGrowthMultiplier(tier));
        Assert.Equal(health, balance.GetFoundationHealthValue(AlienStatType.Health, tier));
    }

    static GameConstantsScriptable CreateWithCurves(Curve curve) => new()
    {
        DifficultyBalance = new()
        {
            CharacterStarTierCurve = curve,
            CharacterLevelCurve = curve,
            TorkStarTierCurve = curve,
            TorkLevelCurve = curve,
            BaseMatchCurve = curve,
            BoostLevelCurves = [curve],
        },
    };
}
