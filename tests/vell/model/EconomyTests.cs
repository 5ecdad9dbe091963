namespace Vell.Tests.Model;

public class EconomyTests
{
    readonly EconomyScriptable economy = new();

    [Theory]
    [InlineData(1, 100, 5)]
    [InlineData(10, 105, 5)]
    [InlineData(30, 105, 5)]
    [InlineData(31, 1105, 75)]
    [InlineData(40, 10105, 665)]
    public void Level_ups_cost_more_beyond_the_milestone(int level, int coins, int gems)
    {
        Assert.Equal(coins, economy.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency));
        Assert.Equal(gems, economy.GetLevelUpgradeCost(level, CurrencyType.PremiumCurrency));
    }

    [Fact]
    public void Half_way_between_two_prices_the_even_step_counts()
    {
        var rounded = new EconomyScriptable { coinToLevelUpConstant = 102.5f };
        Assert.Equal(100, rounded.GetBasicCurrencyLevelUpCost(1));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 5)]
    [InlineData(3600, 15)]
    [InlineData(86400, 260)]
    [InlineData(-5000, 0)]    // a timer that is over by more than its length must not pay the player
    public void Skipping_a_timer_costs_by_the_time_left(float seconds, int gems) => Assert.Equal(gems, economy.GetPremiumCurrencyCostForLootBox(seconds));

    [Fact]
    public void Battles_pay_coins_by_the_level_of_the_opponent() => Assert.Equal(35, economy.GetBasicCurrencyGainForBattle(4));

    [Theory]
    [InlineData(3, 3, 34)]    // 100 / 3 = 33.3, rounded up
    [InlineData(3, 5, 50)]    // by 1.5 for two levels above
    [InlineData(3, 1, 17)]
    public void Experience_depends_on_the_difference_of_levels(int receiver, int opponent, int experience)
    {
        var scaled = new EconomyScriptable
        {
            BattlesToLevelUpForEqualOpponent = Curve.Line(1, 1, 5, 5),
            ExpScalingForLevelDifference = Curve.Line(-4, 0, 4, 2),
        };
        Assert.Equal(experience, scaled.GetEXPGain(receiver, opponent));
    }

    [Fact]
    public void Dismissals_pay_whole_gems()
    {
        var generous = new EconomyScriptable { PremiumCurrencyMultiplier = 1.001f };
        Assert.Equal(101, generous.DismissalTorkPremiumCurrencyPerStarTier);
    }
}
