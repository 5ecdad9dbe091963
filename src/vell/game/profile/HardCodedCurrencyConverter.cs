namespace Vell.Game.Profile;

/// <summary>
/// Estimates exchange rates from the store's prices for the same product in all currencies. Good enough for statistics, but not for payments.
/// </summary>
public sealed class HardCodedCurrencyConverter : ICurrencyConverter
{
    // The product belongs to the store's price tier 10.
    const double tier10USD = 9.99;

    static readonly Dictionary<string, double> tier10LocalPrices = new (string Code, double Price)[]
    {
        ("USD", tier10USD), ("CAD", 13.99), ("MXN", 199), ("AUD", 14.99), ("NZD", 14.99), ("JPY", 1200), ("CNY", 68), ("SGD", 14.98),
        ("HKD", 78), ("TWD", 300), ("IDR", 149000), ("INR", 800), ("RUB", 749), ("TRY", 34.99), ("ILS", 39.9), ("ZAR", 149.99),
        ("SAR", 36.99), ("AED", 36.99), ("GBP", 9.99), ("DKK", 89), ("SEK", 109), ("CHF", 10), ("NOK", 109), ("EUR", 10.99),
        ("BGN", 21.99), ("CLP", 6500), ("COP", 29900), ("CZK", 299), ("EGP", 189.99), ("HRK", 89.99), ("HUF", 3490), ("KZT", 3490),
        ("MYR", 39.9), ("NGN", 2900), ("PEN", 32.9), ("PHP", 499), ("PKR", 1000), ("PLN", 47.99), ("QAR", 36.99), ("RON", 49.99),
        ("THB", 349), ("TZS", 21900), ("VND", 219000), ("BRL", 38.26), ("KRW", 11549.34), ("RSD", 1033.57), ("UAH", 260.03),
        ("CRC", 5840.9), ("KES", 1017.98), ("LBP", 15075.41),
    }.ToDictionary(each => each.Code, each => each.Price, StringComparer.OrdinalIgnoreCase);

    public float GetConversionRateToUSD(string localCurrencyCode)
    {
        if (tier10LocalPrices.TryGetValue(localCurrencyCode, out double price)) return (float)(tier10USD / price);
        Snitch.LogWarning("Could not find conversion rate for currency code: " + localCurrencyCode);
        return 0;
    }
}
