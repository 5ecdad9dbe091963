namespace Vell.Game.Profile;

public interface ICurrencyConverter
{
    /// <summary>Returns the value of one unit of the currency in US dollars, or 0 if the currency is unknown.</summary>
    float GetConversionRateToUSD(string localCurrencyCode);
}
