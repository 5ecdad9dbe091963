/*
 * Checks that currency amounts are summed by type and that currency names are cleaned before they
 * are matched to the enum.
 */
namespace Vell.Tests.Model;

public class CurrencyTests
{
    [Fact]
    public void Consolidating_currencies_adds_them_up_and_leaves_out_sums_of_zero()
    {
        // The premium amounts 5 and -5 cancel out, so that type is missing from the result; the
        // basic ones give 3 + 4 = 7.
        var sums = CurrencySerializationHelper.Consolidate(
        [
            new(CurrencyType.PremiumCurrency, 5), new(CurrencyType.BasicCurrency, 3), new(CurrencyType.PremiumCurrency, -5),
            new(CurrencyType.BasicCurrency, 4),
        ]);
        Assert.Equal([(CurrencyType.BasicCurrency, 7)], sums.Select(sum => (sum.Type, sum.Amount)));
    }

    [Theory]
    [InlineData("Premium-Currency!", true)]
    [InlineData("premiumcurrency", false)]
    public void A_currency_name_is_recognised_without_its_punctuation_but_only_in_the_right_case(string name, bool isKnown)
    {
        // The name has to be cleaned first: "Premium-Currency!" matches only once its hyphen and
        // exclamation mark are gone.
        string safe = CurrencySerializationHelper.ConvertToSafeString(name);
        Assert.Equal(isKnown, CurrencySerializationHelper.TryConvertToEnumFromSafeString(safe, out var type));
        Assert.Equal(isKnown ? CurrencyType.PremiumCurrency : default, type);
    }
}
