using System.Globalization;

namespace Vell.Art;

static class Numbers
{
    public static float Read(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    public static string Write(float value) => value.ToString("0.#####", CultureInfo.InvariantCulture);
}
