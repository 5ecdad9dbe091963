using System.Globalization;

namespace Vell.Art;

/// <summary>Reads and writes numbers the same way in every country.</summary>
static class Numbers
{
    public static float Read(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    public static string Write(float value) => value.ToString("0.#####", CultureInfo.InvariantCulture);
}
