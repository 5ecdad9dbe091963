namespace Vell.Tests.Model;

public class EconomyTests
{
    readonly EconomyScriptable economy = new();

    /// <summary>
    /// 100 coins, a little more with each level, and another 1,000 for each level beyond 30. The gems are 6.6% of the coins. Both are rounded
    /// to multiples of 5, like all prices.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 5)]
    [InlineData(10, 105, 5)]
    [InlineData(30, 105, 5)]
    [InlineData(31, 1105, 75)]
    [InlineData(40, 10105, 665)]
    public void Level_up_prices_rise_steeply_beyond_level_30(int level, int coins, int gems)
    {
        Assert.Equal(coins, economy.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency));
        Assert.Equal(gems, economy.GetLevelUpgradeCost(level, CurrencyType.PremiumCurrency));
    }

    [Fact]
    public void A_level_up_price_half_way_between_two_multiples_of_5_is_rounded_to_the_even_one()
    {
        var customEconomy = new EconomyScriptable { coinToLevelUpConstant = 102.5f };
        Assert.Equal(100, customEconomy.GetBasicCurrencyLevelUpCost(level: 1));
    }

    /// <summary>3 gems for 1,000 seconds, rounded up to a multiple of 5.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 5)]
    [InlineData(3600, 15)]
    [InlineData(86400, 260)]
    [InlineData(-5000, 0)]    // a timer that is over by more than its length must not pay the player
    public void The_price_for_skipping_a_crystals_timer_depends_on_the_time_left(float seconds, int gems) => Assert.Equal(gems, economy.GetPremiumCurrencyCostForLootBox(seconds));

    [Fact]
    public void A_battle_pays_15_coins_and_5_more_for_each_level_of_the_opponent() =>
        Assert.Equal(35, economy.GetBasicCurrencyGainForBattle(opponentLevel: 4));

    [Theory]
    [InlineData(3, 3, 34)]    // a level takes 100 points, and here 3 battles: 33.3, rounded up
    [InlineData(3, 5, 50)]    // x 1.5, because the opponent is two levels above
    [InlineData(3, 1, 17)]    // x .5, because it is two levels below
    public void Experience_from_a_battle_depends_on_the_level_difference_to_the_opponent(int receiver, int opponent, int experience)
    {
        var customEconomy = new EconomyScriptable
        {
            BattlesToLevelUpForEqualOpponent = Curve.Line(1, 1, 5, 5),
            ExpScalingForLevelDifference = Curve.Line(-4, 0, 4, 2),
        };
        Assert.Equal(experience, customEconomy.GetEXPGain(receiver, opponent));
    }

    [Fact]
    public void The_gems_for_dismissing_an_alien_are_rounded_up()
    {
        // 100 gems by default, so 100.1 before rounding.
        var customEconomy = new EconomyScriptable { PremiumCurrencyMultiplier = 1.001f };
        Assert.Equal(101, customEconomy.DismissalTorkPremiumCurrencyPerStarTier);
    }
}
