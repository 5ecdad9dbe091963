namespace Vell.Game.Profile;

public interface ICurrencyConverter
{
    /// <summary>US dollars for one unit of the currency; 0 when it is unknown.</summary>
    float GetConversionRateToUSD(string localCurrencyCode);
}
