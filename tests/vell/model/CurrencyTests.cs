namespace Vell.Tests.Model;

public class CurrencyTests
{
    [Fact]
    public void Sums_that_come_to_nothing_are_left_out()
    {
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
    public void Currencies_are_known_by_their_letters(string name, bool isKnown)
    {
        string safe = CurrencySerializationHelper.ConvertToSafeString(name);
        Assert.Equal(isKnown, CurrencySerializationHelper.TryConvertToEnumFromSafeString(safe, out var type));
        Assert.Equal(isKnown ? CurrencyType.PremiumCurrency : default, type);
    }
}
