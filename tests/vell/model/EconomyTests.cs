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
    public void Level_up_prices_rise_steeply_beyond_level_30(int level, int coins, int gems)
    {
        Assert.Equal(coins, economy.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency));
        Assert.Equal(gems, economy.GetLevelUpgradeCost(level, CurrencyType.PremiumCurrency));
    }

    [Fact]
    public void A_level_up_price_half_way_between_two_steps_is_rounded_to_the_even_one()
    {
        var customEconomy = new EconomyScriptable { coinToLevelUpConstant = 102.5f };
        Assert.Equal(100, customEconomy.GetBasicCurrencyLevelUpCost(1));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 5)]
    [InlineData(3600, 15)]
    [InlineData(86400, 260)]
    [InlineData(-5000, 0)]    // a timer that is over by more than its length must not pay the player
    public void The_price_for_skipping_a_crystals_timer_depends_on_the_time_left(float seconds, int gems) => Assert.Equal(gems, economy.GetPremiumCurrencyCostForLootBox(seconds));

    [Fact]
    public void Battles_pay_coins_by_the_level_of_the_opponent() => Assert.Equal(35, economy.GetBasicCurrencyGainForBattle(4));

    [Theory]
    [InlineData(3, 3, 34)]    // 100 / 3 = 33.3, rounded up
    [InlineData(3, 5, 50)]    // x 1.5, because the opponent is two levels above
    [InlineData(3, 1, 17)]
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
        var customEconomy = new EconomyScriptable { PremiumCurrencyMultiplier = 1.001f };
        Assert.Equal(101, customEconomy.DismissalTorkPremiumCurrencyPerStarTier);
    }
}
